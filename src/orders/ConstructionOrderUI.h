#pragma once

#include "building/ConstructionCtrller2.h"
#include "engine/UIBasePanel.h"
#include "items/UserChangedData.h"
#include "net/records/orders.h"
#include "orders/ConstructionFriendlyRewardsSubUI.h"
#include "orders/ConstructionFriendlyTipUI.h"
#include "platform/widgets/ScrollView.h"

namespace KelEngine {
class KTextureLoader;
}

// What the owner of a house wishes for, and the friendship with her. Instead of the wish it shows how long
// the next one takes, that it is enough for today, or a present.
class ConstructionOrderUI : public UIBasePanel {
  REFLECTED
 public:
  // A wish was torn, or fulfilled; then with the next one.
  using Completed = Delegate<void(bool isTearOff, const std::shared_ptr<Vo::Order>& next)>;

  Ref<Label> m_LBTitle, m_LBOrderTitle, m_LBOrderInfo;
  Ref<Sprite> m_SpriteNPC;
  Ref<ConstructionFriendlyPointsUI> m_FriendlyPointsUI;
  Ref<ConstructionFriendlyTipUI> m_FriendTipUI;
  Ref<ConstructionFriendlyRewardsSubUI> m_FriendlyRewardsUI;
  // the wish
  Ref<Object> m_GOOrderInfoRoot;
  Ref<ScrollView> m_SVRequire;
  Ref<GridLayout> m_GridRequire, m_GridRewards, m_GridExRewards;
  Ref<Object> m_GridRequireTemplate, m_GridRewardsTemplate, m_GridExRewardsTemplate;
  Ref<Label> m_LBRewardsTxt, m_LBBtnDeliver;
  Ref<Object> m_BtnDeliver, m_BtnTearOff;
  // the wait
  Ref<Object> m_GOOrderCooldownRoot, m_GOCooldownTxtRoot;
  Ref<Label> m_LBOrderCooldown, m_LBOrderCooldownTip;
  Ref<Object> m_BtnSpeedUp;
  Ref<Object> m_GOResetOrderRoot, m_BtnResetOrder;
  Ref<Label> m_LBResetOrder, m_LBCostResetOrder;

  static int currentBuildingDefId() { return ms_CurrentBuildingDefId; }  // -1 before the first

  void InitPanel() override;
  // The house; its `Completed`; its controller; whether the friendship's slip goes in; a present to show, as
  // the rewards' view takes it.
  void OnOpen(const Args& args) override;
  void onClose() override;
  void OpenWindow(bool hideFriendTip);

 protected:
  void Update() override;
  void OnDestroy() override;

 private:
  void __RefreshUI();
  void __RefreshOrder();
  void __RefreshNPC();
  void __RefreshResetOrder();
  void ShowWait(const char* tip, bool hasCountdown);
  void ShowCountdown(const char* tip, std::int64_t end);
  void EnableButtons(bool areEnabled);
  void OnItemChanged(const UserItemChangedData& data) { __RefreshOrder(); }

  void OnDeliver(Object* go);
  void __SendDeliver();
  void OnTearOff(Object* go);
  void OnSpeedUp(Object* go);
  void OnResetOrder(Object* go);

  FunctionalBuildingInfoPtr m_Info;
  std::shared_ptr<FunctionalBuildingFriendlyProgress> m_Progress;
  std::shared_ptr<FunctionalBuildingOrderInfo> m_OrderInfo;
  Ref<ConstructionCtrller2> m_ConstructionCtrller;
  Completed m_CompleteOrderCallback;
  Value m_FriendlyRewardsUIParam;
  std::shared_ptr<KelEngine::KTextureLoader> portrait;
  int portraitId = -1;
  bool m_IsUpdateCooldown = false, m_IsValidCache = false;
  int m_NextDay0Clock = 0;
  int shownSecond = -1;  // for which the countdown was written
  static inline int ms_CurrentBuildingDefId = -1;
};
