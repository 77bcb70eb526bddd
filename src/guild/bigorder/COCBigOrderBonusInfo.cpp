/*
 * Resolves reward ids to config rows and keeps which of them the member has picked. The base and
 * extra variants first fill the shared list through their base class and then find their own row,
 * by id or by rank. Personal rewards offer no choice, so their single row becomes an `EntityData`
 * at once.
 */
#include "guild/bigorder/COCBigOrderBonusInfo.h"

#include "config/ConfigManager.h"

void COCBigOrderBonusInfo::Init(int indexId, const std::vector<int>& bonusIndex)
{
  m_IndexId = indexId;
  InitListBonus(bonusIndex);
}

void COCBigOrderBonusInfo::InitListBonus(const std::vector<int>& bonusIndex)
{
  m_ListBonus.clear();
  for (const int bonus : bonusIndex) {
    // Ids without a row are skipped, so positions can shift: from 5, 9, 7 with no row for 9, index
    // 1 is 7.
    if (const auto* row = ConfigManager::Find(&Vd_coc_order_bonusConfig::indexId, bonus)) {
      m_ListBonus.push_back(row);
    }
  }
}

const Vd_coc_order_bonusConfig* COCBigOrderBonusInfo::selectedBonus() const
{
  // Checked again here, because `InitListBonus` can replace the list while the picked index stays.
  const bool isPicked =
      m_SelectedBonusIdx >= 0 && static_cast<size_t>(m_SelectedBonusIdx) < m_ListBonus.size();
  return isPicked ? m_ListBonus[m_SelectedBonusIdx] : nullptr;
}

std::shared_ptr<EntityData> COCBigOrderBonusInfo::bonusEntityData() const
{
  const auto* picked = selectedBonus();
  return picked ? std::make_shared<EntityData>(picked->bonus, picked->count) : nullptr;
}

void COCBigOrderBonusInfo::SelectBonus(int idx)
{
  if (idx >= 0 && static_cast<size_t>(idx) < m_ListBonus.size()) m_SelectedBonusIdx = idx;
}

void COCBigOrderBaseBonusInfo::Init(int baseBonusIdx, const std::vector<int>& bonusIndex)
{
  COCBigOrderBonusInfo::Init(baseBonusIdx, bonusIndex);
  m_BaseBonusConfig = ConfigManager::Find(&Vd_coc_order_bonus_baseConfig::indexId, baseBonusIdx);
}

void COCBigOrderExBonusInfo::Init(int rank, const std::vector<int>& bonusIndex)
{
  COCBigOrderBonusInfo::Init(rank, bonusIndex);
  m_ExBonusConfig = ConfigManager::Find(&Vd_coc_order_bonus_extraConfig::rank, rank);
}

void COCBigOrderPersonalBonusInfo::Init(int index, bool hasGot)
{
  m_Config = ConfigManager::Find(&Vd_coc_order_bonus_personalConfig::indexId, index);
  m_HasGot = hasGot;
  m_EntityData = m_Config ? std::make_shared<EntityData>(m_Config->bonus, m_Config->count) : nullptr;
}
