/*
 * Turns a drop into a list of rewards, shows it in a row of cells and lets the rewards fly out of
 * them.
 */
#include "missions/TravelRewards.h"

#include "items/DataUtility.h"
#include "items/EntityManager.h"
#include "ui/DataWrapAwardItem.h"
#include "ui/GameObjectExtends.h"

// Without a drop the list is empty.
EntityList TravelRewards::Of(const Vo::IntMap* drop)
{
  EntityList rewards = drop ? DataUtility::ConvertToEntityList(*drop) : EntityList();
  std::erase_if(rewards,
                [](const EntityData& reward) { return reward.itemDefId <= 0; });  // "random" and the like
  return rewards;
}

void TravelRewards::Show(const Ref<GridList>& cells, const EntityList& rewards)
{
  cells->SetDatas(DataWrapAwardItem::Datas(rewards));
  // Cells without a reward are switched off: with 6 cells and 2 rewards, cells 2 to 5 go.
  for (int i = 0; i < cells->GridNum(); i++) cells->SetChildState(i, i < static_cast<int>(rewards.size()));
}

void TravelRewards::Give(const Ref<GridList>& cells, const EntityList& rewards)
{
  for (size_t i = 0; i < rewards.size(); i++) {
    // Rewards beyond the last cell start from the grid itself. Pass the list in the order shown,
    // as the index picks the cell.
    const bool isShown = i < cells->childrensByOrder.size();
    const Vec3 from =
        GameObjectExtends::GetScreenPosition(isShown ? cells->childrensByOrder[i] : cells->object());
    EntityManager::Instance()->Do(rewards[i], EntityParam().SpecifyPos(from).AddAnyWay());
  }
}
