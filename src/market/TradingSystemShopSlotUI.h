#pragma once

#include "config/data/items.h"
#include "core/SmoothSecondsCD.h"
#include "items/EntityData.h"
#include "market/TradingSystemShopInfo.h"
#include "net/Request.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

class TradingSystemShopUI;

// One place on the shelves of a market shop. It shows its state, and a tap does what this state allows:
// offer, take back, take the money, hurry, open one more place, or buy from somebody else. In lists it only
// shows.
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
  Ref<Object> m_GOAdd;    // on a free place of the own shelves
  Ref<Object> m_GOMoney;  // what was earned, until it is taken
  Ref<Object> m_GOClearingRoot;
  Ref<Sprite> m_SpriteClearingCD;
  Ref<Label> m_LBClearingTip, m_LBClearingCD, m_LBClearingSpeedUp;

  Ref<TradingSystemShopUI> shopUI;
  Delegate<void(TradingSystemShopSlotUI*)> unlockSlotCallback, getMoneyCallback;
  Delegate<void(TradingSystemShopSlotUI*, bool isOffered)> shelveOPCallback;

  void RefreshUI(const TradingSystemShopInfoPtr& shopInfo, int slotNum, bool canClick, bool grayWhenDisable);
  void SetenableSlot(bool isClickable);
  int slotNum() const { return m_SlotNum; }

 protected:
  void Awake() override;
  void Update() override;

 private:
  using SlotPtr = TradingSystemShopInfo::SlotPtr;
  // What is on its way. The cell may show another place by the time of the answer.
  struct Purchase {
    TradingSystemShopInfoPtr shop;
    int place;
    EntityData cost, goods;
  };

  // Faces
  void Redraw();
  void Draw();
  void HideAll();
  void ShowGoods(bool isGray);
  void ShowPrice(bool hasGround);
  void ShowLimit(const std::string& text, const Args& args = {});
  void ShowOnSale();
  void ShowSale();  // sold, counted or not
  void StepClearing();

  // Taps
  void OnClicked(Object* slot);
  void ClickMine();
  void ClickOthers();
  void Offer();
  void TakeBack();
  void Buy();
  void OnBought(const Purchase& purchase);
  void OnBuyFailed(const Purchase& purchase, FailResponse& response);
  void TakeMoney();
  void SpeedUp();
  void EndSale(int skippedSeconds);
  void OpenPlace();

  bool isMine() const { return m_ShopInfo && m_ShopInfo->IsMyShop(); }
  int UnlockLevel() const;  // from which the things may be bought
  int CurrencyId() const;
  EntityData Money(EntityBehaviourType behaviour) const;  // the price
  Vec3 ScreenPosition() const;

  int m_SlotNum = -1;
  State m_State = State::Empty;
  TradingSystemShopInfoPtr m_ShopInfo;
  SlotPtr m_SlotData;
  const Vd_item_tradeConfig* m_ItemTradingConfig = nullptr;
  SmoothSecondsCD m_SmoothClearingCD;
  bool m_Clickable = true, m_CanClick = true, m_GrayWhenDisable = false;
};
