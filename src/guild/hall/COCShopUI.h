#pragma once

#include <memory>

#include "guild/hall/COCSubUI.h"
#include "guild/hall/RandomShopInfo.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"

struct UserCurrencyChangedData;

// The guild's shop. Things cost medals. New goods come after some hours, or at once for gems.
class COCShopUI : public COCSubUI {
  REFLECTED
 public:
  Ref<GridLayout> m_GridItems;
  Ref<Object> m_GridItemsTemplate;
  Ref<ScrollView> m_SVItems;
  Ref<Object> m_GOCOCCurrency;
  Ref<Label> m_LBRefreshCD;
  Ref<Object> m_GOBtnRefresh;  // the price for new goods
  Ref<EventListener> m_BtnRefresh;

  void Show();

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

 private:
  void __RefreshShop();
  void TakeNew(const std::shared_ptr<RandomShopInfo>& shop);
  void __UpdateResetCD();
  void __RefreshUI();
  void __RefreshResetUI();
  void __RefreshGoodsUI(bool resetPosition = true);
  void __RefreshGood(const Ref<Object>& go, const std::shared_ptr<RandomShopItemInfo>& goods);
  void __RefreshCOCMoneyUI();
  void OnCurrencyChanged(const UserCurrencyChangedData& data);
  void __OnBtnBuyClicked(const Ref<Object>& goBtn, const Ref<Object>& go,
                         const std::shared_ptr<RandomShopItemInfo>& goods);
  void Receive(const std::shared_ptr<RandomShopItemInfo>& goods, const EntityData& cost, Vec3 place);
  void __OnBtnResetClicked();
  void Reset(const EntityData& cost);

  std::shared_ptr<RandomShopInfo> m_ShopInfo;  // none until it was fetched
  bool isFetching_ = false;
  bool m_CanReset = true;  // false while the server is asked for new goods
};
