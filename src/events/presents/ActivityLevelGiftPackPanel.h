#pragma once

#include "engine/windows/UIBasePanel.h"
#include "events/store/RechargeInfo.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

// The window of the pack that Pip sells for real money. The offer lasts two days.
class ActivityLevelGiftPackPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> Title, Description, Content, Time, xxBtnLabel;
  std::vector<Ref<Sprite>> Items;  // each is a part of its cell
  std::vector<Ref<Label>> ItemsCount;
  Ref<EventListener> xxBtn;

  void InitPanel() override;
  void OnOpen(const Args& args) override;  // gets the event and its end
  void Update() override;
  void onClose() override;
  // The window may never have been open when the payment ends.
  static void payResultHandler(const RechargeInfoPtr& info, bool isSuccess);

 private:
  void initView();
  Routine UpdateLoop();
  void xxBtnClicked(Object* btn);

  static constexpr int _countMax = 4;
  const Vd_game_payConfig* _payConfig = nullptr;
  int expTime = 0;
  bool isPaying_ = false;
};
