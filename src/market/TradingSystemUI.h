#pragma once

#include "engine/windows/UIBasePanel.h"
#include "market/TradingSystemMarketUI.h"
#include "market/TradingSystemShopUI.h"

// The market's window: the shop of the town that is shown, and the list of other players' shops.
class TradingSystemUI : public UIBasePanel {
  REFLECTED
 public:
  struct OpenParam {
    int buildingDefId = -1;   // -1 is the usual market
    bool forceUpdate = true;  // asks the server even if the shop is known
    Delegate<void(TradingSystemShopSlotUI*)> getMoneyCallback;
  };

  Ref<Label> m_LBTitle;
  Ref<Toggle> m_ToggleTabShop, m_ToggleTabMarket;
  Ref<EventListener> m_BtnTabShop, m_BtnTabMarket;
  Ref<Object> m_GOShopRoot, m_GOMarketRoot;
  Ref<TradingSystemShopUI> m_ShopUI;
  Ref<TradingSystemMarketUI> m_MarketUI;
  Ref<Label> m_LBWait;     // instead of the shop, while it is being loaded or after that has failed
  Ref<Object> m_BtnAgain;  // loads it again

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void onClose() override;

 private:
  void OnShopTab(Object* tab);
  void OnMarketTab(Object* tab);
  void OnResetNetworkStatus();
  void ShowOwner(bool isShown);
  void ShowShop(bool force);
  void OnShopArrived(const TradingSystemShopInfoPtr& shop);
  void EndUpdate();
  void ShowWait();
  static void Log(const std::string& action, const std::string& value = "");

  Ref<Object> m_CurrSelRoot;
  int m_ShopOwnerId = -1;
  int m_BuildingDefId = -1;
  bool m_IsUpdatingShopData = false;
};
