#pragma once

#include "engine/windows/UIBasePanel.h"
#include "events/store/RechargeInfo.h"
#include "platform/widgets/Label.h"

// The window of the pack that Pip sells for real money. The offer lasts two days.
class ActivityLevelGiftPackPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> Title, Description, Content, Time, xxBtnLabel;
  std::vector<Ref<Object>> Items;
  Ref<EventListener> xxBtn;

  void InitPanel() override;
  void OnOpen(const Args& args) override;  // gets the event and its end
  void Update() override;
  void onClose() override;

 private:
  void initView();
  Routine UpdateLoop();
  void xxBtnClicked(Object* btn);

  const Vd_game_payConfig* _payConfig = nullptr;
  int expTime = 0;
  bool isPaying_ = false;
};
