#pragma once

#include "engine/windows/UIBasePanel.h"
#include "orders/houses/FunctionalBuildingInfo.h"
#include "platform/widgets/Label.h"

// Ends the wait for the next order of a house for gems. The first tap only asks whether the player is sure.
class ConstructionOrderRefreshUI : public UIBasePanel {
  REFLECTED
 public:
  Ref<Object> m_GORoot, m_BtnClose, m_BtnRefresh, m_GOCostRefreshTipRoot;
  Ref<Label> m_LBCountdown, m_LBCost, m_LBCostRefreshTip;

  void InitPanel() override;
  // The arguments: the house, a callback after the wait was ended, optionally a place on the screen, and
  // whether the player has already tapped a button with the price.
  void OnOpen(const Args& args) override;

 protected:
  void Update() override;

 private:
  std::int64_t __LeftRefreshTime() const;
  int Price() const;
  bool __CanRefresh() const;
  void __SendRefresh();
  void OnRefresh(Object* go);
  void ShowTip(bool isShown);
  void Place(Vec3 at);

  bool m_HasClickButtonCost = false;
  FunctionalBuildingInfoPtr m_Info;
  double m_CostTipHideTime = -1;
  int shownSeconds_ = -1;
  Vec3 home_;  // of `m_GORoot` in the layout
  Delegate<void()> m_SpeedupRefreshCallback;
};
