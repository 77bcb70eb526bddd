#pragma once

#include "platform/scene/Component.h"

// The music from the first picture on, long before the game's sounds are loaded; `SoundFX` takes it over.
// Stands beside its source.
class OpeningMusic : public Component {
  REFLECTED
 protected:
  void Start() override;
};
