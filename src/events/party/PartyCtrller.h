#pragma once

#include "events/party/PartyProxy.h"
#include "map/things/ThingCtrller.h"
#include "platform/sprites/MapText.h"
#include "render/tk2dMixedSprite.h"

// The fair on the map. Its picture changes with each stage, and a tap opens its window. In another player's
// town a bubble shows that there is a free seat.
class PartyCtrller : public ThingCtrller {
  REFLECTED
 public:
  static constexpr const char *ResName = "party_activity", *ResNotOpenName = "party_unopen";
  static constexpr PutItemLayer PartyLayer = PutItemLayer::Building;

  Ref<Object> qipao;  // the bubble
  Ref<tk2dMixedSprite> m_SRParty;
  Ref<MapText> m_Level;  // the needed level, on its sign

  static void GeneratePartyCtrller(const Delegate<void(const Ref<PartyCtrller>&)>& callback = {});
  static void Clear();

  int unlockLevel() const;  // the level that the player needs
  void RefreshMap();
  void ChangeState(const std::string& stateRes);

  bool UseNewDepth() const override { return true; }
  int priority() const override { return 30900; }
  std::optional<Grid> sGrid() const override { return m_StartGrid; }
  std::optional<Grid> eGrid() const override { return m_EndGrid; }
  bool IsInteractable() const override { return true; }  // also in another player's town
  void OnClicked() override;
  bool CanRotate() override { return false; }
  bool CanMove() override { return false; }
  bool CanRecycle() override { return false; }
  bool WillWake() override;

 protected:
  void Awake() override;
  void OnDestroy() override;

 private:
  static Ref<PartyCtrller> Make(const Ref<Object>& pattern);
  void Place();
  bool IsAsleep() const;
  void UserLevelUp(const UserLevelChangedData& data);

  Grid m_StartGrid, m_EndGrid;
  std::string curPartyRes = ResNotOpenName;
};
