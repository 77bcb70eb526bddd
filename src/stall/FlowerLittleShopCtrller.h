#pragma once

#include "building/ConstructionCtrller2.h"
#include "stall/FlowerLittleShopData.h"
#include "stall/FlowerLittleShopTipUI.h"

// The little stall. It asks the server for its goods when there may be new ones, and shows a bubble until the
// player has looked at them.
class FlowerLittleShopCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  struct FlowerLittleShopState {
    static constexpr int Idle = 10, Sale = 11;
  };

  Ref<Object> m_TipPos;  // the bubble hangs at this point
  Ref<FlowerLittleShopTipUI> m_PrefabTipUI;

  bool ShouldBeWithinFlowerShop() const override { return true; }
  void _OnInitStateResourceData() override;
  void _OnClicked(int state) override;
  void _OnRegisterState() override;
  int _OnGetCurrentState(int state) override;
  void _OnFinish(bool alreadyInMap) override;

 protected:
  void Awake() override;
  void OnEnable() override;
  void Update() override;
  void OnDisable() override;
  void OnDestroy() override;

 private:
  void __UpdateShopInfo(bool resetShopData);
  void __UpdateFriendInfo(const Delegate<void()>& callback);
  void AskForGoods(bool wasOver);
  void TakeGoods(const FlowerLittleShopDataPtr& shop, bool wasOver);
  void __UpdateShopDataCD();
  void __OnLevelUpEvent(const UserLevelChangedData& data);
  void __OnAddFriendEvent(const std::string& name, const Args& args);
  void ForgetFriends();
  void ShowSale(bool alreadyInMap);
  void HideSale(bool alreadyInMap);
  void TakePresentState();

  static constexpr int None = -1;
  // Seconds until the next attempt when the server has nothing new.
  static inline int m_NextRequestDelay = 60;

  FlowerLittleShopDataPtr m_ShopData;  // none while the goods must be loaded again
  Ref<FlowerLittleShopTipUI> m_TipUI;
  bool m_IsUpdatingShopInfo = false;
  int m_NextRequestTime = None;
  bool m_HasFeatureLock = false;  // true when the feature is open for the player
};
