#pragma once

#include <string>
#include <vector>

#include "config/data/items.h"
#include "net/records/town.h"
#include "platform/base/Json.h"
#include "server/core/World.h"
#include "server/net/Refused.h"

// One call of a game. Its parameters come from outside: a wrong type, or the name of something that doesn't
// exist, is refused. Parameter 0 is the caller.
struct Call {
  World& world;
  Town& town;  // the town of the caller
  const Json& parameters;

  const GameData& data() const { return world.data; }

  int Number(size_t place) const;
  int Count(size_t place) const;  // at least 1
  std::string Text(size_t place) const;
  std::vector<int> Numbers(size_t place) const;  // a list, or a text that contains one
  // Items with their numbers, each at least 1. It may also be a text that contains such a map.
  Vo::IntMap Counts(size_t place) const;

  // When the player acted, by the game's clock. Replies and prices then match what the player saw, even if
  // the call was slow. Impossible times are changed to the nearest possible one, see `Contact`.
  int Time(size_t place) const;
  // Whether `moment` has passed, by the game's time or by the server's. The game's clock may be a little late
  // after a slow answer. If the next wait begins in the same call, ask for `Time` after this: only then it
  // knows that `moment` has passed. Otherwise a wrong time could shorten each wait by minutes.
  bool HasPassed(int moment, size_t place) const;

  std::string Cell(size_t place) const;  // a cell of the map, such as "12x7"
  // The first of the two cells that describe an area. The second isn't needed.
  std::string Start(size_t place) const;
  // A building of the caller, on the given layer of a cell or on the highest one.
  Vo::Building& Building(size_t cell) const;
  Vo::Building& Building(size_t cell, size_t layer) const;

  // The row of a table with this value:
  //   const Vd_storyConfig& story = call.Row(&Vd_storyConfig::storyId, 1);
  template <class T>
  const T& Row(int32_t T::*column, size_t place) const
  {
    return Known(data().Find(column, Number(place)));
  }
  template <class T>
  const T& Row(std::string T::*column, size_t place) const
  {
    return Known(data().Find(column, Text(place)));
  }
  const Module_item_defConfig& Item(size_t place) const
  {
    return Row(&Module_item_defConfig::itemDefId, place);
  }

  // The town of another player, or of the caller. It may be changed.
  Town& TownOf(size_t place) const;

  // A record of the caller's town that is empty again each midnight.
  template <class T>
  T& Today() const
  {
    return town.Today<T>(world.now());
  }

 private:
  template <class T>
  static T& Known(T* found)
  {
    if (!found) throw Refused{};
    return *found;
  }
};
