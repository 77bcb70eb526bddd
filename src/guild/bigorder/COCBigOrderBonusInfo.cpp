#include "guild/bigorder/COCBigOrderBonusInfo.h"

#include "config/ConfigManager.h"

void COCBigOrderBonusInfo::Init(int indexId, const std::vector<int>& bonusIndex)
{
  indexId_ = indexId;
  offered_.clear();
  for (const int bonus : bonusIndex) {
    if (const auto* row = ConfigManager::Find(&Vd_coc_order_bonusConfig::indexId, bonus)) {
      offered_.push_back(row);
    }
  }
}

const Vd_coc_order_bonusConfig* COCBigOrderBonusInfo::selectedBonus() const
{
  const bool isPicked = selected_ >= 0 && static_cast<size_t>(selected_) < offered_.size();
  return isPicked ? offered_[selected_] : nullptr;
}

std::shared_ptr<EntityData> COCBigOrderBonusInfo::bonusEntityData() const
{
  const auto* picked = selectedBonus();
  return picked ? std::make_shared<EntityData>(picked->bonus, picked->count) : nullptr;
}

void COCBigOrderBonusInfo::SelectBonus(int idx)
{
  if (idx >= 0 && static_cast<size_t>(idx) < offered_.size()) selected_ = idx;
}

void COCBigOrderBaseBonusInfo::Init(int baseBonusIdx, const std::vector<int>& bonusIndex)
{
  COCBigOrderBonusInfo::Init(baseBonusIdx, bonusIndex);
  config_ = ConfigManager::Find(&Vd_coc_order_bonus_baseConfig::indexId, baseBonusIdx);
}

void COCBigOrderExBonusInfo::Init(int rank, const std::vector<int>& bonusIndex)
{
  COCBigOrderBonusInfo::Init(rank, bonusIndex);
  config_ = ConfigManager::Find(&Vd_coc_order_bonus_extraConfig::rank, rank);
}

void COCBigOrderPersonalBonusInfo::Init(int index, bool hasGot)
{
  config_ = ConfigManager::Find(&Vd_coc_order_bonus_personalConfig::indexId, index);
  isTaken_ = hasGot;
  reward_ = config_ ? std::make_shared<EntityData>(config_->bonus, config_->count) : nullptr;
}
