#pragma once

#include "engine/UIBasePanel.h"
#include "platform/widgets/Label.h"

// How a purchase has ended, and what it has brought.
class RechargeResultPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Object> sCon, fCon;  // it succeeded, it failed
  Ref<Label> sTip, successLabel2, fTip, btnOkLabel;
  std::vector<Ref<Object>> Items;

  void OnOpen(const Args& args) override;  // with the product, whether it succeeded, a code and its words
};
