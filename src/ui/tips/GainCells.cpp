/*
 * Turns the server's map of rewards into a list, shows it in cells and later pays it out. Show and
 * Give build the list in the same way and match rewards to cells by index, so both need the same
 * drop.
 */
#include "ui/tips/GainCells.h"

#include <algorithm>

#include "items/goods/EntityManager.h"
#include "items/town/DataUtility.h"
#include "ui/lists/DataWrapAwardItem.h"
#include "ui/parts/CustomIcon.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UITipHelper.h"

namespace {

EntityList All(const Vo::IntMap* drop)
{
  // No drop counts as an empty one, so callers may pass null.
  return drop ? DataUtility::ConvertToEntityList(*drop) : EntityList();
}

// The server sends "random" for a reward that the player doesn't know before getting it.
bool IsSurprise(const EntityData& reward)
{
  return reward.itemDefId <= 0;
}

void Complete(const Ref<Object>& cell, const EntityData& reward)
{
  const auto icon = cell->Get<CustomIcon>();
  if (IsSurprise(reward)) icon->SetSpriteName("mission_rewards_mystery");
  if (reward.count == 0) icon->SetCountString("");
  icon->SetNeedBkground(reward.moduleType == EntityBehaviourModuleType::Debris);
  // A surprise can have a negative id; its tip gets 0 instead.
  UITipHelper::Instance()->SetItemTip(cell, std::max(reward.itemDefId, 0));
}

}  // namespace

EntityList GainCells::Of(const Vo::IntMap* drop)
{
  EntityList rewards = All(drop);
  std::erase_if(rewards, IsSurprise);
  return rewards;
}

Vo::IntMap GainCells::Of(const std::vector<Module_item_defConfig::collectionReward_>& rewards)
{
  Vo::IntMap gains;
  for (const auto& reward : rewards) {
    // Entries with the same id are added up: 5 and 3 give 8. Those without an id or a positive
    // count leave no entry in the map.
    if (!reward.entityId.empty() && reward.count > 0) gains[reward.entityId] += reward.count;
  }
  return gains;
}

void GainCells::Show(const Ref<GridList>& cells, const Vo::IntMap* drop)
{
  const EntityList rewards = All(drop);
  cells->SetDatas(DataWrapAwardItem::Datas(rewards));
  // With 5 cells and 3 rewards, the cells 3 and 4 are switched off.
  for (size_t i = 0; i < cells->childrensByOrder.size(); i++) {
    const bool isThere = i < rewards.size();
    cells->SetChildState(static_cast<int>(i), isThere);
    if (isThere) Complete(cells->childrensByOrder[i], rewards[i]);
  }
}

void GainCells::Give(const Ref<GridList>& cells, const Vo::IntMap* drop)
{
  const EntityList rewards = All(drop);
  for (size_t i = 0; i < rewards.size(); i++) {
    // Surprises are skipped here and not removed from the list, since that would shift the
    // indexes: after a surprise in cell 1, the next reward must still start from cell 2.
    if (IsSurprise(rewards[i])) continue;
    // Rewards beyond the last cell start from the list itself.
    const bool isShown = i < cells->childrensByOrder.size();
    const Vec3 from =
        GameObjectExtends::GetScreenPosition(isShown ? cells->childrensByOrder[i] : cells->object());
    EntityManager::Instance()->Do(rewards[i], EntityParam().SpecifyPos(from).AddAnyWay());
  }
}
