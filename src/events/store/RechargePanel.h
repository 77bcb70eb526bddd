#pragma once

#include "engine/windows/UIBasePanel.h"
#include "events/store/RechargePanelView.h"

// The store, with a view for gems and one for coins. It also opens when the player has too few of them:
//   RechargePanel::Open(CommonItemID::Gem, true);
class RechargePanel : public UIBasePanel {
  REFLECTED
 public:
  using Type = RechargeInfo::RechargeType;

  Ref<RechargePanelView> rechargeGoldView, rechargeGemView;
  Ref<Label> Title;
  Type CurrentViewType = Type::Gold;
  static inline bool IsOpen = false;

  // `showTip`: asks the player first. For a currency that the store doesn't sell, only a message is shown.
  static void Open(int currencyDefId, bool showTip);
  static void Open(Type rechargeType, bool showTip);

  void InitPanel() override;
  void OnOpen(const Args& args) override;  // gets the view to show; coins if there is none
  void OnCalcDepth(int baseDepth) override;
  void onClose() override;

  void SwitchView(Type type);
  Ref<RechargePanelView> GetCurrentView() const;
  void RefreshBuyCurrencyCallBack(const Args& args);  // called by name
};
