#pragma once

#include "events/RechargeInfo.h"
#include "ui/CustomViewItemUI.h"

// The card of a product.
class RechargePanelViewItem : public CustomViewItemUI {
  REFLECTED
 public:
  Ref<Object> m_GOBlueBG;  // the background for the most popular product
  RechargeInfoPtr infoData;

  void InitItem(const Value& info, int idx) override;

 private:
  void OnClick();
};
