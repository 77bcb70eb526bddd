#pragma once

#include "platform/scene/Component.h"

// Plays the music from the first picture on, before the other sounds are loaded. Later `SoundFX` controls it.
// Its object also has the audio source.
class OpeningMusic : public Component {
  REFLECTED
 protected:
  void Start() override;
};
