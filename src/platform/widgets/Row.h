#pragma once

#include "platform/scene/Component.h"

// Keeps what its object shows side by side around the middle, as wide as the texts are: a coin and a price.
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
