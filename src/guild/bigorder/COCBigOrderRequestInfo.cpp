#include "guild/bigorder/COCBigOrderRequestInfo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "items/goods/ItemProxy.h"

void COCBigOrderRequestInfo::Init(int conditionId, int leftCount)
{
  config = ConfigManager::Find(&Vd_coc_order_requestConfig::requestId, conditionId);
  left = leftCount;
  item = config ? EntityData(config->target, 0).itemDefId : -1;
}

int COCBigOrderRequestInfo::bigOrderTotalScore() const
{
  return GetScoreBySubmit(totalCount()) + bigOrderScore();
}

int COCBigOrderRequestInfo::GetScoreBySubmit(int count) const
{
  const auto info = ItemProxy::Automatic()->GetItemInfo(item);
  return info && info->itemDef ? count * info->itemDef->point : 0;
}

std::shared_ptr<EntityData> COCBigOrderRequestInfo::GetEntityData(int count) const
{
  return config ? std::make_shared<EntityData>(config->target, count) : nullptr;
}

int COCBigOrderRequestInfo::Submit(int count)
{
  const int before = left;
  left = std::max(left - count, 0);
  return before - left;
}
