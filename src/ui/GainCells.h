#pragma once

#include "config/data/items.h"
#include "items/EntityData.h"
#include "net/records/Vo.h"
#include "ui/GridList.h"

// What a mission, a travel or a collection brings: shown in a row of cells, out of which it flies to the player.
struct GainCells {
  static EntityList Of(const Vo::IntMap* drop);  // without the surprises
  static Vo::IntMap Of(const std::vector<Module_item_defConfig::collectionReward_>& rewards);
  static void Show(const Ref<GridList>& cells, const Vo::IntMap* drop);
  static void Give(const Ref<GridList>& cells, const Vo::IntMap* drop);
};
