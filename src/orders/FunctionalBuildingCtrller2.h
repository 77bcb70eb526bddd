#pragma once

#include "building/ConstructionCtrller2.h"
#include "net/records/orders.h"
#include "orders/FunctionalBuildingInfo.h"
#include "ui/MapBubbleTipUI.h"

// A house whose owner has a wish at a time, such as the café. It gets the next wish when there is none and at
// each midnight, shows by a bubble that the player can do something, and opens the panel of its wishes.
class FunctionalBuildingCtrller2 : public ConstructionCtrller2 {
  REFLECTED
 public:
  // After those of all buildings.
  struct FunctionalBuildingState {
    static constexpr int Idle = 10;             // the next wish is still to come
    static constexpr int Order = 11;            // something for it is missing
    static constexpr int OrderUpperLimit = 12;  // enough for today
    static constexpr int OrderRewards = 13;     // all is there
    static constexpr int FriendlyRewards = 14;  // a present waits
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
  bool IsPanelOpen() const;  // with the wishes of this house
  void OnCompleted(int oldLevel, bool isTearOff, const std::shared_ptr<Vo::Order>& next);
  void KeepReward(int friendshipLevel, std::int64_t claimTime);
  void OnRewarded(int friendshipLevel, std::int64_t claimTime);

  Ref<MapBubbleTipUI> m_Bubble;
  FunctionalBuildingInfoPtr m_Info;
  bool m_IsUpdateRefreshOrder = false;  // it waits for its wish
  int m_NextRefreshTimeByDay = -1;
};
