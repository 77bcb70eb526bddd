#pragma once

#include "items/town/TownLook.h"
#include "map/things/ThingCtrller.h"
#include "platform/sprites/MapText.h"
#include "render/tk2dMixedSprite.h"

// The station. It sleeps until the first train comes. A sign above it shows friends that a train needs help.
class TrainStationCtrller : public ThingCtrller {
  REFLECTED
 public:
  Ref<Object> help;
  Ref<tk2dMixedSprite> house;
  Ref<MapText> level;

  bool UseNewDepth() const override { return false; }
  void SetItem(const PutItemPtr& item) override;
  bool WillWake() override { return !TownLook::Shows(NeededLevel()); }
  void ReDepth(const Grid& grid) override;
  bool _PlayDefaultClickSound() const override { return false; }
  bool IsInteractable() const override { return true; }
  void OnClicked() override;

 protected:
  void Awake() override;

 private:
  int NeededLevel() const;
  void ShowLook();
};
