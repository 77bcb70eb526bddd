#pragma once

#include <memory>
#include <string>

#include "guild/members/GuildHouseCtrller.h"
#include "ui/tips/MapBubbleTipUI.h"

class COCBigOrderInfo;
class COCInfo;

// The house of the guild's big order. A tap opens the window of the present phase. Bubbles show when the
// player hasn't seen this order yet, and when rewards are waiting.
class COCBigOrderBuildingCtrller : public GuildHouseCtrller {
  REFLECTED
 public:
  // One state for each phase: 9 more than the number of the phase. Lower numbers are the states that all
  // buildings have.
  struct COCBigOrderState {
    static constexpr int Advance = 10, BigOrder = 11, Bonus = 12;
  };

  AtlasPtr m_AtlasBigOrderBubble, m_AtlasBigOrderBonusBubble;
  std::string m_BigOrderBubbleSpriteName, m_BigOrderBubbleBonusSpriteName;
  Ref<Object> m_GOBubblePos;  // the bubble for a new order is shown above it

  int priority() const override { return SortableThingPriority::Thing + 100; }
  void ReDepth(const Grid& grid) override;
  void _OnRegisterState() override;
  int _OnGetCurrentState(int state) override;
  void _OnFinish(bool alreadyInMap) override;
  void _OnClicked(int state) override;

 protected:
  void Awake() override;
  void OnDisable() override;
  void Update() override;

 private:
  using BigOrder = std::shared_ptr<COCBigOrderInfo>;
  using Guild = std::shared_ptr<COCInfo>;

  void __RequestBigOrderInfo(const Delegate<void()>& callback, bool forceRefresh);
  void OnReceived(int phaseBefore, const BigOrder& bigOrder, const Guild& guild);
  void OnFailed();
  void Derive();
  void OnJoinCOC_();
  void OnQuitCOC_();
  void OnGetNewBigOrder();
  void OnLanguage();
  void TellNewBigOrder();
  void OnAdvance(bool alreadyInMap);
  void OnBigOrder(bool alreadyInMap);
  void OnBonus(bool alreadyInMap);
  void HideBubbles();
  void ShowBigOrderBubble();
  void ShowBonusBubble();
  void OpenOnTap();
  void OpenBigOrder(bool isFresh);
  void OpenBonus();

  Guild m_COCInfo;
  BigOrder m_BigOrderInfo;
  Ref<MapBubbleTipUI> m_BigOrderBubble, m_BigOrderBonusBubble;
  Event<> m_RequestSuccess;  // called when the order has come
  bool m_IsRequesting = false;
  bool m_CanUpdatePhase = true;
};
