#pragma once

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/Label.h"

// Shows whether a purchase has succeeded, and what the player got.
class RechargeResultPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Object> sCon, fCon;  // shown after a success, and after a failure
  Ref<Label> sTip, successLabel2, fTip, btnOkLabel;
  std::vector<Ref<Object>> Items;

  void OnOpen(const Args& args) override;  // gets the product, whether it succeeded, a code and an error text
};
