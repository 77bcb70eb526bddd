#pragma once

#include "items/EntityData.h"
#include "net/records/Vo.h"
#include "ui/GridList.h"

// What a mission or a whole travel brings: shown in a row of cells, out of which it flies to the player.
struct TravelRewards {
  static EntityList Of(const Vo::IntMap* drop);  // without the surprises
  static void Show(const Ref<GridList>& cells, const Vo::IntMap* drop);
  static void Give(const Ref<GridList>& cells, const Vo::IntMap* drop);
};
