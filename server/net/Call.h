#pragma once

#include <string>
#include <vector>

#include "config/data/items.h"
#include "net/records/town.h"
#include "platform/base/Json.h"
#include "server/core/World.h"
#include "server/net/Refused.h"

// One call of a game. Its parameters are what somebody sent: a place that holds something else, or that names
// what isn't there, is refused. Place 0 is the caller.
struct Call {
  World& world;
  Town& town;  // the caller's
  const Json& parameters;

  const GameData& data() const { return world.data; }

  int Number(size_t place) const;
  int Count(size_t place) const;  // at least 1
  std::string Text(size_t place) const;
  std::vector<int> Numbers(size_t place) const;  // also as the text of such a list
  // Things and how many of each, at least 1; also as the text of such a map.
  Vo::IntMap Counts(size_t place) const;

  // When the player acted, as the game says. Replies and prices then fit what the player saw, however long
  // the call was on its way; a time that can't be true becomes the nearest that can.
  int Time(size_t place) const;
  // By that time or by now: an answer that was long on its way sets the game's clock back a little.
  bool HasPassed(int moment, size_t place) const;

  std::string Cell(size_t place) const;  // "12x7", a cell of the map
  // The first of the two cells of an area. The other follows from what stands there.
  std::string Start(size_t place) const;
  // Of the caller, on the highest used layer of a cell or on the one named.
  Vo::Building& Building(size_t cell) const;
  Vo::Building& Building(size_t cell, size_t layer) const;

  // The row of a table that a number or a text names:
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

  // Another player's, to be changed; or the caller's own.
  Town& TownOf(size_t place) const;

  // A record of the caller's town that begins anew at midnight.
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
