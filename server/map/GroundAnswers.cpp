// Answers the calls "ground.…", about land.

#include <algorithm>

#include "config/data/ground.h"
#include "server/items/Amounts.h"
#include "server/net/Answers.h"

namespace {

Reply Extend(const Call& call)
{
  const auto& row = call.Row(&Vd_ground_blockConfig::blockId, 1);
  auto blocks = call.town.ReadInfo<std::vector<int>>("USER_INFO_TYPE_BLOCK");
  const auto isOpen = [&](int id) { return std::find(blocks.begin(), blocks.end(), id) != blocks.end(); };
  // Land can only be opened next to open land.
  const bool isBesideOpen =
      row.preBlocks.empty() || std::any_of(row.preBlocks.begin(), row.preBlocks.end(), isOpen);
  if (isOpen(row.blockId) || !isBesideOpen || call.town.state.profile->level < row.unlockLv) throw Refused{};
  blocks.push_back(row.blockId);
  // The price depends only on how many pieces the player has. Some are free.
  const int number = static_cast<int>(blocks.size());
  const auto* cost = call.data().Find(&Vd_ground_block_costConfig::indexId, number);
  if (cost) call.town.Pay(Amounts::Of(*cost, "unlockItemId_", "unlockItemQuantity_"));
  call.town.WriteInfo("USER_INFO_TYPE_BLOCK", blocks);
  call.town.Did(MissionConditionType::ExpandHome);
  return {{"unlockItemNum1", row.unlockItemQuantity_1}};
}

REGISTER Answers{{"ground.townExtend", Extend}};

}  // namespace
