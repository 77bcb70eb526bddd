#pragma once

#include "events/RechargeProxy.h"
#include "ui/CustomView.h"

class RechargePanel;

// One side of the store: a row of products. A tap on one buys it.
class RechargePanelView : public CustomView {
  REFLECTED
 public:
  Ref<RechargePanel> parentPanel;
  RechargeInfo::RechargeType ViewType = RechargeInfo::RechargeType::Diamond;
  int curBuyIndex = -1;  // what is being bought

  void RefreshAllItems() override;
  void OnClickItem(int index) override;

 protected:
  void Update() override;

 private:
  void BuyCoins(const RechargeInfoPtr& info);
};
