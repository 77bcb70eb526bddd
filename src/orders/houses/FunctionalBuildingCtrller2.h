#pragma once

#include "building/ConstructionCtrller2.h"
#include "net/records/orders.h"
#include "orders/houses/FunctionalBuildingInfo.h"
#include "ui/tips/MapBubbleTipUI.h"

// A house whose owner has one order at a time, such as the café. It asks for the next order when there is
// none and at midnight. A bubble shows that the player can do something, and a tap opens the order.
class FunctionalBuildingCtrller2 : public ConstructionCtrller2 {
  REFLECTED
 public:
  // These numbers follow those of `ConstructionState`.
  struct FunctionalBuildingState {
    static constexpr int Idle = 10;             // no order yet
    static constexpr int Order = 11;            // some goods for the order are missing
    static constexpr int OrderUpperLimit = 12;  // no more orders today
    static constexpr int OrderRewards = 13;     // all goods are there
    static constexpr int FriendlyRewards = 14;  // a reward of the friendship can be taken
  };

  void SetItem(const PutItemPtr& item) override;
  void _OnRegisterState() override;
  int _OnGetCurrentState(int state) override;
  void _OnFinish(bool alreadyInMap) override;
  void _OnClicked(int state) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;
  void Update() override;

 private:
  using Done = Delegate<void()>;

  bool HasOrder() { return m_Info && m_Info->orderInfo() && _OnIsReadyToUse(); }
  void Derive() { _ChangeToCurrentState(false, false); }
  void __OnItemChanged(const UserItemChangedData& data);

  void __SendGetNewOrder(bool isTearOff, const Done& callback);
  void __OnReceivedGetNewOrder(const std::shared_ptr<Vo::Order>& order, const Done& callback);
  void BeginDay();

  void __ShowStateTip(int state);
  void __HideStateTip();
  void __LogicalClickHandle();
  void __OrderStateClickHandle(bool showFriendlyRewards, bool hideFriendTip, bool checkWindowOpen);
  void __FriendlyStateClickHandle();
  bool IsPanelOpen() const;  // whether the window shows this house
  void OnCompleted(int oldLevel, bool isTearOff, const std::shared_ptr<Vo::Order>& next);
  void KeepReward(int friendshipLevel, std::int64_t claimTime);
  void OnRewarded(int friendshipLevel, std::int64_t claimTime);

  Ref<MapBubbleTipUI> m_Bubble;
  FunctionalBuildingInfoPtr m_Info;
  bool m_IsUpdateRefreshOrder = false;  // whether the house waits for its next order
  int m_NextRefreshTimeByDay = -1;
};
