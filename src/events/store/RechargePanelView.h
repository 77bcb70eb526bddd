#pragma once

#include "events/store/RechargeProxy.h"
#include "ui/lists/CustomView.h"

class RechargePanel;

// One view of the store: a row of products. A tap on a product buys it.
class RechargePanelView : public CustomView {
  REFLECTED
 public:
  Ref<RechargePanel> parentPanel;
  RechargeInfo::RechargeType ViewType = RechargeInfo::RechargeType::Diamond;
  int curBuyIndex = -1;  // the product that is being bought; -1 for none

  void RefreshAllItems() override;
  void OnClickItem(int index) override;

 protected:
  void Update() override;

 private:
  void BuyCoins(const RechargeInfoPtr& info);
};
