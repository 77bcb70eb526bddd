#pragma once

#include "events/store/RechargeInfo.h"
#include "ui/lists/CustomViewItemUI.h"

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
