#pragma once

#include <memory>

#include "config/data/orders.h"
#include "items/goods/EntityData.h"

// One kind of thing that the guild's big order still needs.
class COCBigOrderRequestInfo {
 public:
  void Init(int conditionId, int leftCount);

  const Vd_coc_order_requestConfig* requestConfig() const { return config_; }
  int conditionIndexId() const { return config_ ? config_->requestId : -1; }
  int leftCount() const { return left_; }
  int totalCount() const { return config_ ? config_->count : 0; }
  int itemDefId() const { return item_; }
  // Extra points for handing in the last one.
  int bigOrderScore() const { return config_ ? config_->score : 0; }
  int bigOrderTotalScore() const;  // for all of them, with the extra points
  int GetScoreBySubmit(int count) const;
  std::shared_ptr<EntityData> GetEntityData(int count) const;  // none for an unknown request
  int Submit(int count);                                       // returns how many of them were still needed

 private:
  const Vd_coc_order_requestConfig* config_ = nullptr;
  int left_ = 0, item_ = -1;
};
