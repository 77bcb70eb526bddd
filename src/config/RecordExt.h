/*
 * Answers, for lists in rows of the game data, whether the row exists and its list isn't just a
 * lone entry without a name. One template does the test, and a macro wraps it in a static function
 * for each list, so callers write `Vd_buildingConfigExt::NotNullNorEmpty_limits(row)`. The field
 * is passed as a pointer to a string member, so a field of another type doesn't compile. The macro
 * is removed at the end and doesn't reach the files that include this one.
 */
#pragma once

#include "config/data/buildings.h"
#include "config/data/constants.h"
#include "config/data/items.h"
#include "config/data/missions.h"
#include "config/data/orders.h"
#include "config/data/player.h"

// Whether a row has a list with real entries. Sheets may write "no entries" as a single entry without a name.
template <class Row, class Entry>
bool NotNullNorEmpty(const Row* row, const std::vector<Entry> Row::*list, std::string Entry::*name)
{
  // The null check comes first, so a missing row gives false, and the size is tested before `[0]`
  // is read. One entry named "" gives false; one named "7" gives true, and so do two entries even
  // if the first has no name.
  return row && !((row->*list).size() == 1 && ((row->*list)[0].*name).empty());
}

// One class for each row type, and one question for each of its lists. An entry's name is its first field.
#define LIST_CHECK(Row, question, list, Entry, name)            \
  static bool NotNullNorEmpty_##question(const Row* row)        \
  {                                                             \
    return NotNullNorEmpty(row, &Row::list, &Row::Entry::name); \
  }

// `level` serves as the name here: a single limit with an empty level is the placeholder, whatever
// its other fields hold.
struct Vd_buildingConfigExt {
  LIST_CHECK(Vd_buildingConfig, limits, limits, limit_, level)
};
struct Vd_building_mine_dropConfigExt {
  LIST_CHECK(Vd_building_mine_dropConfig, dropItems, dropItems, dropItem_, itemId)
};
struct Module_item_defConfigExt {
  LIST_CHECK(Module_item_defConfig, collectionRequests, collectionRequests, collectionRequest_, entityId)
  LIST_CHECK(Module_item_defConfig, collectionRewards, collectionRewards, collectionReward_, entityId)
};
struct Vd_item_collection_suitConfigExt {
  LIST_CHECK(Vd_item_collection_suitConfig, rewards, rewards, reward_, entityId)
};
// Daily limits and extra drops are tested by their `type`, the other three lists by the id of an
// entity.
struct Vd_gameConfigExt {
  LIST_CHECK(Vd_gameConfig, initItems, initItems, initItem_, itemEntityId)
  LIST_CHECK(Vd_gameConfig, initMoneys, initMoneys, initMoney_, itemEntityId)
  LIST_CHECK(Vd_gameConfig, specialOrderDailyLimits, specialOrderDailyLimits, specialOrderDailyLimit_, type)
  LIST_CHECK(Vd_gameConfig, orderExtraDrops, orderExtraDrops, orderExtraDrop_, type)
  LIST_CHECK(Vd_gameConfig, helpRewards, helpRewards, helpReward_, entityId)
};
// The question is called `dropItems` but reads the list `rewards`, and the field is spelled
// `entityID` here. List and field must match the record, while the question only forms the
// function's name.
struct Module_profile_levelup_bonusConfigExt {
  LIST_CHECK(Module_profile_levelup_bonusConfig, dropItems, rewards, reward_, entityID)
};
struct Vd_game_global_dropConfigExt {
  LIST_CHECK(Vd_game_global_dropConfig, dropItems, dropItems, dropItem_, itemId)
};
struct Vd_game_speedupConfigExt {
  LIST_CHECK(Vd_game_speedupConfig, gemCosts, gemCosts, gemCost_, timeLimit)
};
struct Vd_order_boardConfigExt {
  LIST_CHECK(Vd_order_boardConfig, orderSlotLimits, orderSlotLimits, orderSlotLimit_, slot)
  LIST_CHECK(Vd_order_boardConfig, luckyPointCompletes, luckyPointCompletes, luckyPointComplete_, rank)
  LIST_CHECK(Vd_order_boardConfig, luckyPointTears, luckyPointTears, luckyPointTear_, rank)
  LIST_CHECK(Vd_order_boardConfig, luckyPointNews, luckyPointNews, luckyPointNew_, rank)
  LIST_CHECK(Vd_order_boardConfig, maxRareOrders, maxRareOrders, maxRareOrder_, rank)
};
// The list has a double s, its entry type and the question have one.
struct Vd_taskConfigExt {
  LIST_CHECK(Vd_taskConfig, basicRewards, basicRewardss, basicRewards_, itemEntityId)
};
struct Vd_task_achievement_bonusConfigExt {
  LIST_CHECK(Vd_task_achievement_bonusConfig, bonuss, bonuss, bonus_, itemEntityId)
};
struct Vd_storyConfigExt {
  LIST_CHECK(Vd_storyConfig, costs, costs, cost_, itemId)
  LIST_CHECK(Vd_storyConfig, completeRewardss, completeRewardss, completeRewards_, itemId)
};

#undef LIST_CHECK
