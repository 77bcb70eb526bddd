#pragma once

#include "platform/scene/Component.h"

// Makes the widget on its object larger if needed, so that it covers the whole screen, also when the size of
// the window changes.
class Cover : public Component {
  REFLECTED
 protected:
  void OnEnable() override { Fit(); }
  void Update() override { Fit(); }

 private:
  void Fit();
};
