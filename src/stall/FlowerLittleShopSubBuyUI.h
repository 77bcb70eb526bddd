#pragma once

#include <vector>

#include "core/news/Listener.h"
#include "net/Request.h"
#include "platform/widgets/ButtonColor.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "stall/FlowerLittleShopData.h"

// The page with the goods of the little stall, ten counters on each page. After the goods come the cells that
// open one more counter, for gems or for friends.
class FlowerLittleShopSubBuyUI : public Component, public Listener {
  REFLECTED
 public:
  static constexpr int CountPerPage = 10;

  Ref<Label> m_LBTitle;
  Ref<GridLayout> m_GridSlots;
  Ref<Object> m_GridSlotsTemplate;
  Ref<EventListener> m_BtnLeft, m_BtnRight, m_BtnRefresh;
  Ref<ButtonColor> m_BtnColorLeft, m_BtnColorRight;
  Ref<Label> m_LBBtnRefresh, m_LBRefreshCost, m_LBRefreshCD;
  Ref<Object> m_BtnPartner;  // leads to the partner; hidden until he is there

  void Open();
  void Close();
  bool isOpen() const { return object()->activeInScene(); }

 protected:
  void Awake() override;
  void OnEnable() override;
  void Update() override;

 private:
  int LockCount() const;  // number of cells after the goods
  int LastPage() const;
  void TurnTo(int page);
  void UpdateArrows();
  void __UpdateSlots();
  // `slot` is none for the cells that open one more counter.
  void __UpdateSlot(const Ref<Object>& cell, const FlowerLittleShopSlotData* slot, bool isDiamondLock,
                    bool isFriendLock);
  void ShowGoods(const Ref<Object>& cell, const FlowerLittleShopSlotData& slot);
  void SetClick(const Ref<Object>& cell, const Delegate<void(Object*)>& click) const;
  void __UpdateRefreshButton();
  void __UpdateRefreshCD();
  void UpdatePartnerButton();
  void __EnableAllButtons(bool enable);
  void BuyGoods(const Ref<Object>& cell, int place);
  void BuyCounter(const Ref<Object>& cell, int price);
  void OnBtnRefreshClicked(Object* button);
  void OnBtnLeftClicked(Object* button);
  void OnBtnRightClicked(Object* button);
  void __OnBtnPartnerClicked(Object* button);
  void __OnResetNetworkStatusEvent();

  FlowerLittleShopDataPtr m_ShopData;
  int m_CurrShowPage = 1;
  int goodsSince_ = 0;  // when the goods on the counters came
  // A counter or new goods were paid, and the server hasn't answered yet.
  bool m_IsUpdatingServerData = false;
  bool isPartnerAway_ = false;
};
