#pragma once

#include "building/ConstructionCtrller2.h"

// Base of the guild's houses that are locked together with the gift house. If the player presses one, all of
// them look pressed.
class GuildHouseCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  bool UseNewDepth() const override { return false; }

 protected:
  void OnEnable() override;
  void OnDisable() override;
};
