#pragma once

#include "platform/scene/Component.h"

// Gives the arrow selector beside it the numbers from 1 on, for the gallery.
class SampleSelector : public Component {
  REFLECTED
 public:
  int last = 10, chosen = 1;

 protected:
  void Start() override;
};
