#pragma once

#include "config/data/items.h"
#include "core/time/SmoothSecondsCD.h"
#include "items/goods/EntityData.h"
#include "market/TradingSystemShopInfo.h"
#include "net/Request.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

class TradingSystemShopUI;

// One shelf of a market shop. A tap does what its state allows: sell something, take it back, take the money,
// skip the wait for the money, open one more shelf, or buy from another player. In the list of shops it
// doesn't react.
class TradingSystemShopSlotUI : public Component {
  REFLECTED
 public:
  using State = TradingSystemSlotState;

  Ref<EventListener> m_BtnSlot;
  Ref<Object> m_GOEmptyRoot, m_GOLevelUnlockRoot, m_GOGemUnlockRoot;
  Ref<Label> m_LBEmpty, m_LBLevelUnlock, m_LBGemUnlock, m_LBGemUnlockCount;
  Ref<Object> m_GOUserHeadRoot, m_GOItemRoot, m_GOBuyLimitRoot;
  Ref<Label> m_LBBuyLimit;
  Ref<Object> m_GOPriceRoot, m_GOPriceBG, m_GOPriceWithBGRoot, m_GOPriceNoBGRoot;
  Ref<Object> m_GOSold, m_GOUserMask, m_GOPriceMask;
  Ref<Object> m_GOAdd;    // on a free shelf of the player's own shop
  Ref<Object> m_GOMoney;  // the money for a sale, until the player takes it
  Ref<Object> m_GOClearingRoot;
  Ref<Sprite> m_SpriteClearingCD;
  Ref<Label> m_LBClearingTip, m_LBClearingCD, m_LBClearingSpeedUp;
  Ref<EventListener> m_BtnClearingSpeedUp;

  Ref<TradingSystemShopUI> shopUI;
  Delegate<void(TradingSystemShopSlotUI*)> unlockSlotCallback, getMoneyCallback;
  Delegate<void(TradingSystemShopSlotUI*, bool isOffered)> shelveOPCallback;

  void RefreshUI(const TradingSystemShopInfoPtr& shopInfo, int slotNum, bool canClick, bool grayWhenDisable);
  bool enableSlot() const { return m_Clickable; }
  void SetenableSlot(bool isClickable);
  int slotNum() const { return m_SlotNum; }

 protected:
  void Awake() override;
  void Update() override;

 private:
  using SlotPtr = TradingSystemShopInfo::SlotPtr;
  // A purchase that waits for the server's answer. The cell may show another shelf by then.
  struct Purchase {
    TradingSystemShopInfoPtr shop;
    int place;
    EntityData cost, goods;
  };

  // What it shows
  void Redraw();
  void Draw();
  void HideAll();
  void ShowGoods(bool isGray);
  void ShowPrice(bool hasGround);
  void ShowLimit(const std::string& text, const Args& args = {});
  void ShowOnSale();
  void ShowSale();  // for sold things, whether the money can be taken yet or not
  void StepClearing();

  // Taps
  void OnClicked(Object* button);  // the slot, or the button to skip the wait
  void ClickMine(Object* button);
  void ClickOthers();
  void Offer();
  void TakeBack();
  void Buy();
  void OnBought(const Purchase& purchase);
  void OnBuyFailed(const Purchase& purchase, FailResponse& response);
  void TakeMoney();
  void SpeedUp();
  void EndSale(int skippedSeconds, EntityList money);
  void OpenPlace();

  bool isMine() const { return m_ShopInfo && m_ShopInfo->IsMyShop(); }
  int UnlockLevel() const;  // the player's level that the things need
  int CurrencyId() const;
  EntityData Money(EntityBehaviourType behaviour) const;  // the price
  Vec3 ScreenPosition() const;

  int m_SlotNum = -1;
  State __currentState = State::Empty;
  TradingSystemShopInfoPtr m_ShopInfo;
  SlotPtr m_SlotData;
  const Vd_item_tradeConfig* m_ItemTradingConfig = nullptr;
  SmoothSecondsCD m_SmoothClearingCD;
  bool m_Clickable = true, m_CanClick = true, m_GrayWhenDisable = false;
};
