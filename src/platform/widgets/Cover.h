#pragma once

#include "platform/scene/Component.h"

// Makes the picture on its object larger if needed, so that it covers the whole screen.
class Cover : public Component {
  REFLECTED
 protected:
  void OnEnable() override { Fit(); }
  void Update() override { Fit(); }

 private:
  void Fit();
};
