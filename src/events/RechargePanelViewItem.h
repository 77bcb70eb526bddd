#pragma once

#include "events/RechargeInfo.h"
#include "ui/CustomViewItemUI.h"

// A product on its card.
class RechargePanelViewItem : public CustomViewItemUI {
  REFLECTED
 public:
  Ref<Object> m_GOBlueBG;  // behind what many buy
  RechargeInfoPtr infoData;

  void InitItem(const Value& info, int idx) override;

 private:
  void OnClick();
};
