#pragma once

#include "map/things/PutItem.h"

// Things of one kind that the player builds one after the other: the pieces of a path, or the trees along a
// road. It tells where the next one belongs. There is one row at a time, that of the last thing the player
// has bought.
class ThingRow {
 public:
  // Pieces of a path or fence are joined, trees and lamps are apart. Most other things aren't built in rows.
  enum class Kind { None, Joined, Apart };
  static Kind KindOf(int defId);

  static void Add(int defId, const Grid& cell);
  // A piece of a path goes on from the last one. A tree is as far away from the last one as that is from the
  // one before. Returns none if there is no place, or if the player can't see the last one.
  static std::optional<Grid> NextPlace(const PutItem& item);
  static std::string WhyOver(const PutItem& item);  // why a path can't go on; empty for other things
  // Turns a piece of fence so that it goes on from the last one.
  static std::optional<PutItemOrient> FacingAt(int defId, const Grid& cell);
};
