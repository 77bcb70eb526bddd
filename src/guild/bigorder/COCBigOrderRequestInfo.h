#pragma once

#include <memory>

#include "config/data/orders.h"
#include "items/goods/EntityData.h"

// One kind of thing that the guild's big order still needs.
class COCBigOrderRequestInfo {
 public:
  void Init(int conditionId, int leftCount);

  const Vd_coc_order_requestConfig* requestConfig() const { return config; }
  int conditionIndexId() const { return config ? config->requestId : -1; }
  int leftCount() const { return left; }
  int totalCount() const { return config ? config->count : 0; }
  int itemDefId() const { return item; }
  // Extra points for handing in the last one.
  int bigOrderScore() const { return config ? config->score : 0; }
  int bigOrderTotalScore() const;  // for all of them, with the extra points
  int GetScoreBySubmit(int count) const;
  std::shared_ptr<EntityData> GetEntityData(int count) const;  // none for an unknown request
  int Submit(int count);                                       // returns how many of them were still needed

 private:
  const Vd_coc_order_requestConfig* config = nullptr;
  int left = 0, item = -1;
};
