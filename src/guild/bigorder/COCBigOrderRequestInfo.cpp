/*
 * Holds one request of the big order: its config row, the number still needed and the item found
 * through the row's target. Init has to run first; with an unknown id the total is 0 and
 * GetEntityData gives null.
 */
#include "guild/bigorder/COCBigOrderRequestInfo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "items/goods/ItemProxy.h"

void COCBigOrderRequestInfo::Init(int conditionId, int leftCount)
{
  config_ = ConfigManager::Find(&Vd_coc_order_requestConfig::requestId, conditionId);
  left_ = leftCount;
  item_ = config_ ? EntityData(config_->target, 0).itemDefId : -1;
}

int COCBigOrderRequestInfo::bigOrderTotalScore() const
{
  return GetScoreBySubmit(totalCount()) + bigOrderScore();
}

int COCBigOrderRequestInfo::GetScoreBySubmit(int count) const
{
  const auto info = ItemProxy::Automatic()->GetItemInfo(item_);
  return info && info->itemDef ? count * info->itemDef->point : 0;
}

std::shared_ptr<EntityData> COCBigOrderRequestInfo::GetEntityData(int count) const
{
  return config_ ? std::make_shared<EntityData>(config_->target, count) : nullptr;
}

int COCBigOrderRequestInfo::Submit(int count)
{
  // The result is capped by what was left: handing in 5 with 3 left stores 0 and returns 3.
  const int before = left_;
  left_ = std::max(left_ - count, 0);
  return before - left_;
}
