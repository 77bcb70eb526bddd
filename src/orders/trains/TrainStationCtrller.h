#pragma once

#include "map/things/ThingCtrller.h"

// The station. A sign above it shows friends that a train needs help.
class TrainStationCtrller : public ThingCtrller {
  REFLECTED
 public:
  Ref<Object> help;

  bool UseNewDepth() const override { return false; }
  void ReDepth(const Grid& grid) override;
  bool _PlayDefaultClickSound() const override { return false; }
  bool IsInteractable() const override { return true; }
  void OnClicked() override;

 protected:
  void Awake() override;
};
