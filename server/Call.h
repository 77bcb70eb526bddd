#pragma once

#include <functional>
#include <initializer_list>
#include <map>
#include <string>

#include "platform/base/Json.h"
#include "server/Refused.h"
#include "server/World.h"

// One call of a game. Its parameters are what somebody sent: a place that holds something else is refused.
struct Call {
  World& world;
  Town& town;  // the caller's
  const Json& parameters;

  const GameData& data() const { return world.data; }
  int Number(size_t place) const;
  int Count(size_t place) const;  // at least 1
  std::string Text(size_t place) const;
};

// Who answers which call. Each module of names has a file that enters them:
//   const Answers answers{{"item.buy", Buy}, {"item.quickBuy", QuickBuy}};
// What an answer returns becomes the element of the reply. One that throws a `Refused` changes nothing.
struct Answers {
  using Answer = std::function<Json(const Call&)>;

  Answers(std::initializer_list<std::pair<const std::string, Answer>> entries);
  static const Answer* Find(const std::string& name);
};
