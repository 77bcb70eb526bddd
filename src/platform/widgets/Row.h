#pragma once

#include "platform/scene/Component.h"

// Puts the visible children side by side around the middle, for example a coin and a price. Texts get the
// width that they need.
class Row : public Component {
  REFLECTED
 public:
  float gap = 6;

 protected:
  void OnEnable() override { LayOut(); }
  void LateUpdate() override { LayOut(); }

 private:
  void LayOut();
};
