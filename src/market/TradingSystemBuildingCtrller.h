#pragma once

#include "building/ConstructionCtrller2.h"
#include "market/TradingSystemShopInfo.h"
#include "platform/drawing/Atlas.h"
#include "platform/sprites/MapSprite.h"

class TradingSystemShopSlotUI;

// The market building. A tap opens the shop of the town's owner. In the player's own town a bubble shows who
// bought something, once the money can be taken.
class TradingSystemBuildingCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  struct TradingSystemState {
    static constexpr int MoneyToGet = 10;
  };

  Ref<Object> m_GOStateRoot, m_BtnState;  // the bubble with the buyer's head, and its part that can be tapped
  Ref<MapSprite> m_SpriteTip;
  AtlasPtr heads;

  bool IsInteractable() const override { return true; }
  void ReDepth(const Grid& grid) override;
  void OnSetOrient(PutItemOrient orient) override;
  void _OnClicked(int state) override;
  void _OnRegisterState() override;
  int _OnGetCurrentState(int state) override;
  void _OnFinish(bool alreadyInMap) override;

 protected:
  void Awake() override;
  void Update() override;

 private:
  void UpdateShopInfo(bool force, const Delegate<void()>& done);
  void ShowMoney(bool alreadyInMap);
  void HideMoney();
  void RefreshHead();
  void OpenMarket(bool forceUpdate);
  void OpenForVisitor();
  void OnMoneyTaken(TradingSystemShopSlotUI* slot);

  bool m_CanUse = false;
  TradingSystemShopInfoPtr m_ShopInfo;
};
