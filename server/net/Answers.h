#pragma once

#include <functional>
#include <initializer_list>
#include <optional>
#include <string>
#include <utility>

#include "server/core/Deed.h"
#include "server/net/Call.h"
#include "server/net/Reply.h"

// Who answers which call. The file of a feature enters its own:
//   Reply Buy(const Call& call) { ... }
//   const Answers answers{{"item.buy", Buy}, {"item.quickBuy", QuickBuy}};
// One that throws changes nothing; what it throws should be a `Refused`.
struct Answers {
  using Answer = std::function<Reply(const Call&)>;

  Answers(std::initializer_list<std::pair<std::string, Answer>> entries);
  // None when nobody answers the call.
  static std::optional<Json> Ask(const std::string& name, const Call& call);
};

// Adds members to an answer that several features make together:
//   const AnswerPart letters{"game.bubble", HasLetters};
// One that throws is logged, and the answer goes without it. What it had changed stays, so it checks first.
struct AnswerPart {
  AnswerPart(const std::string& name, Answers::Answer part);
};

// Runs something that other features don't depend on: what it throws is logged. A full disk still ends the
// batch.
void RunLogged(const std::string& what, const std::function<void()>& step);

// What a feature does with a town before a game is told of it, at its foundation and whenever its player
// comes home: the records that the game expects from the start, offers of a new day. In no certain order.
//   const OnArrival arrival{OfferLetters};
struct OnArrival {
  using Step = std::function<void(World&, Town&)>;

  explicit OnArrival(Step step);
  static void Run(World& world, Town& town);
};

// Counts what players do, after the call in which they did it.
//   const OnDeed counts{CountForMissions};
struct OnDeed {
  using Step = std::function<void(World&, Town&, const Deed&)>;

  explicit OnDeed(Step step);
  static void Tell(World& world, Town& town);  // all that the town has reported
};
