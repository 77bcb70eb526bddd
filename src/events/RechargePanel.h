#pragma once

#include "engine/UIBasePanel.h"
#include "events/RechargePanelView.h"

// The store, with a view for gems and one for coins. Whoever lacks either of them is led here:
//   RechargePanel::Open(CommonItemID::Gem, true);
class RechargePanel : public UIBasePanel {
  REFLECTED
 public:
  using Type = RechargeInfo::RechargeType;

  Ref<RechargePanelView> rechargeGoldView, rechargeGemView;
  Ref<Label> Title;
  Type CurrentViewType = Type::Gold;
  static inline bool IsOpen = false;

  // `showTip` asks first. What isn't sold is only named.
  static void Open(int currencyDefId, bool showTip);
  static void Open(Type rechargeType, bool showTip);

  void InitPanel() override;
  void OnOpen(const Args& args) override;  // with the view; by default coins
  void OnCalcDepth(int baseDepth) override;
  void onClose() override;

  void SwitchView(Type type);
  Ref<RechargePanelView> GetCurrentView() const;
  void RefreshBuyCurrencyCallBack(const Args& args);  // called by name
};
