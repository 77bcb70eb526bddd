#pragma once

#include <functional>
#include <initializer_list>
#include <optional>
#include <string>
#include <utility>

#include "platform/base/Macros.h"
#include "server/core/Deed.h"
#include "server/net/Call.h"
#include "server/net/Reply.h"

// Connects the calls with the functions that answer them. Each feature adds its own in its source file:
//   Reply Buy(const Call& call) { ... }
//   REGISTER Answers{{"item.buy", Buy}, {"item.quickBuy", QuickBuy}};
// If a function throws, its changes are undone. It should throw a `Refused`.
struct Answers {
  using Answer = std::function<Reply(const Call&)>;

  Answers(std::initializer_list<std::pair<std::string, Answer>> entries);
  static bool Has(const std::string& name);
  // None when no function answers the call.
  static std::optional<Json> Ask(const std::string& name, const Call& call);
};

// Adds members to an answer to which several features contribute:
//   REGISTER AnswerPart{"game.bubble", HasLetters};
// If it throws, this is logged and the answer is sent without it. Its changes aren't undone, so it must check
// everything first.
struct AnswerPart {
  AnswerPart(const std::string& name, Answers::Answer part);
};

// Runs a step on which other features don't depend. Exceptions are logged, except a full disk, which ends the
// batch.
void RunLogged(const std::string& what, const std::function<void()>& step);

// A function that prepares a town before the game gets it: when it is new, and whenever its player logs in or
// comes home. For example it adds records that the game expects, or the offers of a new day. The order of
// these functions isn't fixed.
//   REGISTER OnArrival{OfferLetters};
struct OnArrival {
  using Step = std::function<void(World&, Town&)>;

  explicit OnArrival(Step step);
  static void Run(World& world, Town& town);
};

// A function that counts what players do. It runs after the call in which they did it.
//   REGISTER OnDeed{CountForMissions};
struct OnDeed {
  using Step = std::function<void(World&, Town&, const Deed&)>;

  explicit OnDeed(Step step);
  static void Tell(World& world, Town& town);  // calls the functions for all new deeds of the town
};
