#pragma once

#include "engine/UIBasePanel.h"
#include "items/EntityData.h"
#include "stall/FlowerLittleShopSubBuyUI.h"
#include "stall/FlowerLittleShopSubPartnerUI.h"

// The little stall's window: what it sells, and what its partner finds. Each page has a window with a layout
// of its own.
class FlowerLittleShopUI : public UIBasePanel {
  REFLECTED
 public:
  MEMBER_ENUM(SubUIType, Shop, Partner)

  Ref<EventListener> m_BtnClose, m_BtnHelpTip;
  Ref<FlowerLittleShopSubBuyUI> m_SubBuyUI;
  Ref<FlowerLittleShopSubPartnerUI> m_SubPartnerUI;

  static void Open(SubUIType subUIType);
  using UIBasePanel::Close;
  static void CloseAll();

  // What both pages do. Who can pay has the thing at once, and the server hears of it. False if there is no
  // room for it; for gems there always is.
  static bool Trade(const EntityData& cost, const EntityData& item, const Delegate<void()>& tellServer);
  static std::string SaleOff(double discount);  // 0.2 is 20 % off

  void InitPanel() override;
  void OnOpen(const Args& args) override;

 private:
  void __OpenSubUI(SubUIType subUIType);
  void OnCloseClicked(Object* button) { CloseAll(); }
  void OnHelpClicked(Object* button);
};
