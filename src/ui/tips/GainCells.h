#pragma once

#include "config/data/items.h"
#include "items/goods/EntityData.h"
#include "net/records/Vo.h"
#include "ui/lists/GridList.h"

// The rewards of a mission, a travel or a collection. They are shown in a row of cells and fly from there to
// the counters.
struct GainCells {
  static EntityList Of(const Vo::IntMap* drop);  // without random rewards
  static Vo::IntMap Of(const std::vector<Module_item_defConfig::collectionReward_>& rewards);
  static void Show(const Ref<GridList>& cells, const Vo::IntMap* drop);
  static void Give(const Ref<GridList>& cells, const Vo::IntMap* drop);
};
