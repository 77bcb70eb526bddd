#pragma once

#include "engine/windows/UIBasePanel.h"
#include "items/goods/EntityData.h"
#include "stall/FlowerLittleShopSubBuyUI.h"
#include "stall/FlowerLittleShopSubPartnerUI.h"

// The window of the little stall. One page has the goods, the other one the partner. Each page is a window
// with its own layout.
class FlowerLittleShopUI : public UIBasePanel {
  REFLECTED
 public:
  MEMBER_ENUM(SubUIType, Shop, Partner)

  Ref<EventListener> m_BtnClose, m_BtnHelpTip;
  Ref<FlowerLittleShopSubBuyUI> m_SubBuyUI;
  Ref<FlowerLittleShopSubPartnerUI> m_SubPartnerUI;

  static void Open(SubUIType subUIType);
  static void Close();

  // Used by both pages before and after the player says yes. What costs gems always has room. `Trade` gives
  // the thing at once and tells the server.
  static bool HasRoom(const EntityData& cost, const EntityData& item);
  static void Trade(const EntityData& cost, const EntityData& item, const Delegate<void()>& tellServer);
  static std::string SaleOff(double discount);  // 0.2 means 20 % off

  void InitPanel() override;
  void OnOpen(const Args& args) override;

 private:
  void __OpenSubUI(SubUIType subUIType);
  void OnCloseClicked(Object* button) { Close(); }
  void OnHelpClicked(Object* button);
};
