#pragma once

#include "building/ConstructionCtrller2.h"
#include "engine/windows/UIBasePanel.h"
#include "items/town/UserChangedData.h"
#include "net/records/orders.h"
#include "orders/houses/ConstructionFriendlyRewardsSubUI.h"
#include "orders/houses/ConstructionFriendlyTipUI.h"
#include "platform/widgets/ScrollView.h"

namespace KelEngine {
class KTextureLoader;
}

// The order of a house's owner and the friendship with her. Instead of the order it may show the wait for the
// next one, that there are no more today, or a reward.
class ConstructionOrderUI : public UIBasePanel {
  REFLECTED
 public:
  // Called when an order was refused or delivered. `next` is the next order after a delivery.
  using Completed = Delegate<void(bool isTearOff, const std::shared_ptr<Vo::Order>& next)>;

  Ref<Label> m_LBTitle, m_LBOrderTitle, m_LBOrderInfo;
  Ref<Sprite> m_SpriteNPC;
  Ref<ConstructionFriendlyPointsUI> m_FriendlyPointsUI;
  Ref<ConstructionFriendlyTipUI> m_FriendTipUI;
  Ref<ConstructionFriendlyRewardsSubUI> m_FriendlyRewardsUI;
  // the order
  Ref<Object> m_GOOrderInfoRoot;
  Ref<ScrollView> m_SVRequire;
  Ref<GridLayout> m_GridRequire, m_GridRewards, m_GridExRewards;
  Ref<Object> m_GridRequireTemplate, m_GridRewardsTemplate, m_GridExRewardsTemplate;
  Ref<Label> m_LBRewardsTxt, m_LBBtnDeliver;
  Ref<Object> m_BtnDeliver, m_BtnTearOff;
  // the wait for the next order
  Ref<Object> m_GOOrderCooldownRoot, m_GOCooldownTxtRoot;
  Ref<Label> m_LBOrderCooldown, m_LBOrderCooldownTip;
  Ref<Object> m_BtnSpeedUp;
  Ref<Label> m_LBCostSpeedUp;
  Ref<Object> m_GOResetOrderRoot, m_BtnResetOrder;
  Ref<Label> m_LBResetOrder, m_LBCostResetOrder;

  static int currentBuildingDefId() { return ms_CurrentBuildingDefId; }  // -1 before the window was opened

  void InitPanel() override;
  // The arguments: the house, its `Completed` callback, its controller, whether the panel about the
  // friendship is closed, and the arguments for showing a reward.
  void OnOpen(const Args& args) override;
  void onClose() override;
  void OpenWindow(bool hideFriendTip);

 protected:
  void Update() override;
  void OnDestroy() override;

 private:
  void __RefreshUI();
  void RefreshOrder();
  void __RefreshNPC();
  void __RefreshResetOrder();
  void ShowWait(const char* tip, bool hasCountdown);
  void ShowCountdown(const char* tip, std::int64_t end);
  void EnableButtons(bool areEnabled);
  void OnItemChanged(const UserItemChangedData& data) { RefreshOrder(); }

  void OnDeliver(Object* go);
  void __SendDeliver();
  void OnTearOff(Object* go);
  void TearOff(const std::shared_ptr<FunctionalBuildingOrderInfo>& wish);
  void OnSpeedUp(Object* go);
  void OnResetOrder(Object* go);

  FunctionalBuildingInfoPtr m_Info;
  std::shared_ptr<FunctionalBuildingFriendlyProgress> m_Progress;
  std::shared_ptr<FunctionalBuildingOrderInfo> m_OrderInfo;
  Ref<ConstructionCtrller2> m_ConstructionCtrller;
  Completed m_CompleteOrderCallback;
  Value m_FriendlyRewardsUIParam;
  std::shared_ptr<KelEngine::KTextureLoader> portrait_;
  int portraitId_ = -1;
  bool m_IsUpdateCooldown = false, m_IsValidCache = false;
  int m_NextDay0Clock = 0;
  int shownSecond_ = -1;  // the server's second that the countdown shows
  static inline int ms_CurrentBuildingDefId = -1;
};
