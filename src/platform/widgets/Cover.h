#pragma once

#include "platform/scene/Component.h"

// Enlarges the picture beside it where the screen is larger, so that it covers one of any shape.
class Cover : public Component {
  REFLECTED
 protected:
  void OnEnable() override { Fit(); }
  void Update() override { Fit(); }

 private:
  void Fit();
};
