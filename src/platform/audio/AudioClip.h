#pragma once

#include <memory>
#include <string>

#include "platform/base/Asset.h"

struct Mix_Chunk;

// A sound from an archive, as an Ogg or WAV file. If it is empty, nothing is heard.
struct AudioClip : Asset {
  std::string bytes;
  std::shared_ptr<Mix_Chunk> samples;  // made before it is played the first time
  double begun = -1;                   // when it was last started, by the game's clock
};
using AudioClipPtr = std::shared_ptr<AudioClip>;
