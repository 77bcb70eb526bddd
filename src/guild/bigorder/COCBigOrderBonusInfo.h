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

  int bonusIndexId() const { return indexId_; }
  const std::vector<const Vd_coc_order_bonusConfig*>& listBonusConfig() const { return offered_; }
  int selectedBonusIdx() const { return selected_; }  // an index in that list; -1 when nothing is chosen
  const Vd_coc_order_bonusConfig* selectedBonus() const;
  std::shared_ptr<EntityData> bonusEntityData() const;  // the chosen reward
  void SelectBonus(int idx);                            // ignores an index that isn't in the list
  void UnselectBonus() { selected_ = -1; }

 private:
  int indexId_ = 0, selected_ = -1;
  std::vector<const Vd_coc_order_bonusConfig*> offered_;
};

// The reward for a stage that the guild's points have reached.
class COCBigOrderBaseBonusInfo : public COCBigOrderBonusInfo {
 public:
  void Init(int baseBonusIdx, const std::vector<int>& bonusIndex) override;
  const Vd_coc_order_bonus_baseConfig* baseBonusConfig() const { return config_; }
  int score() const { return config_ ? config_->scoreTotal : 0; }

 private:
  const Vd_coc_order_bonus_baseConfig* config_ = nullptr;
};

// The reward for the member's place among all who helped.
class COCBigOrderExBonusInfo : public COCBigOrderBonusInfo {
 public:
  void Init(int rank, const std::vector<int>& bonusIndex) override;
  const Vd_coc_order_bonus_extraConfig* exBonusConfig() const { return config_; }

 private:
  const Vd_coc_order_bonus_extraConfig* config_ = nullptr;
};

// The reward for the member's own points. There is nothing to choose.
class COCBigOrderPersonalBonusInfo {
 public:
  void Init(int index, bool hasGot);
  void AcceptRewards() { isTaken_ = true; }

  const Vd_coc_order_bonus_personalConfig* personalBonusConfig() const { return config_; }
  bool hasGot() const { return isTaken_; }
  int bonusIndex() const { return config_ ? config_->indexId : -1; }
  int scoreLimit() const { return config_ ? config_->scoreTotal : 0; }
  int itemDefId() const { return reward_ ? reward_->itemDefId : -1; }
  int count() const { return reward_ ? reward_->count : 0; }
  const std::shared_ptr<EntityData>& bonusEntityData() const { return reward_; }

 private:
  const Vd_coc_order_bonus_personalConfig* config_ = nullptr;
  bool isTaken_ = false;
  std::shared_ptr<EntityData> reward_;
};
