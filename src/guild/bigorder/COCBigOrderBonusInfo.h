#pragma once

#include <memory>
#include <vector>

#include "config/data/orders.h"
#include "items/goods/EntityData.h"

// The reward of the big order for a place in a ranking. The member chooses one of several.
class COCBigOrderBonusInfo {
 public:
  virtual ~COCBigOrderBonusInfo() = default;
  virtual void Init(int indexId, const std::vector<int>& bonusIndex);
  void InitListBonus(const std::vector<int>& bonusIndex);

  int bonusIndexId() const { return m_IndexId; }
  const std::vector<const Vd_coc_order_bonusConfig*>& listBonusConfig() const { return m_ListBonus; }
  // An index in that list; -1 when nothing is chosen.
  int selectedBonusIdx() const { return m_SelectedBonusIdx; }
  const Vd_coc_order_bonusConfig* selectedBonus() const;
  std::shared_ptr<EntityData> bonusEntityData() const;  // the chosen reward
  void SelectBonus(int idx);                            // ignores an index that isn't in the list
  void UnselectBonus() { m_SelectedBonusIdx = -1; }

 private:
  int m_IndexId = 0, m_SelectedBonusIdx = -1;
  std::vector<const Vd_coc_order_bonusConfig*> m_ListBonus;
};

// The reward for a stage that the guild's points have reached.
class COCBigOrderBaseBonusInfo : public COCBigOrderBonusInfo {
 public:
  void Init(int baseBonusIdx, const std::vector<int>& bonusIndex) override;
  const Vd_coc_order_bonus_baseConfig* baseBonusConfig() const { return m_BaseBonusConfig; }
  int score() const { return m_BaseBonusConfig ? m_BaseBonusConfig->scoreTotal : 0; }

 private:
  const Vd_coc_order_bonus_baseConfig* m_BaseBonusConfig = nullptr;
};

// The reward for the member's place among all who helped.
class COCBigOrderExBonusInfo : public COCBigOrderBonusInfo {
 public:
  void Init(int rank, const std::vector<int>& bonusIndex) override;
  const Vd_coc_order_bonus_extraConfig* exBonusConfig() const { return m_ExBonusConfig; }

 private:
  const Vd_coc_order_bonus_extraConfig* m_ExBonusConfig = nullptr;
};

// The reward for the member's own points. There is nothing to choose.
class COCBigOrderPersonalBonusInfo {
 public:
  void Init(int index, bool hasGot);
  void AcceptRewards() { m_HasGot = true; }

  const Vd_coc_order_bonus_personalConfig* personalBonusConfig() const { return m_Config; }
  bool hasGot() const { return m_HasGot; }
  int bonusIndex() const { return m_Config ? m_Config->indexId : -1; }
  int scoreLimit() const { return m_Config ? m_Config->scoreTotal : 0; }
  int itemDefId() const { return m_EntityData ? m_EntityData->itemDefId : -1; }
  int count() const { return m_EntityData ? m_EntityData->count : 0; }
  const std::shared_ptr<EntityData>& bonusEntityData() const { return m_EntityData; }

 private:
  const Vd_coc_order_bonus_personalConfig* m_Config = nullptr;
  bool m_HasGot = false;
  std::shared_ptr<EntityData> m_EntityData;
};
