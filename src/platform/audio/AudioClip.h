#pragma once

#include <memory>
#include <string>

#include "platform/base/Asset.h"

struct Mix_Chunk;

// A sound as it came from its archive, an Ogg or WAV file. An empty one is silent.
struct AudioClip : Asset {
  std::string bytes;
  std::shared_ptr<Mix_Chunk> samples;  // made when it is first played
  double begun = -1;                   // when it last was, by the game's clock
};
using AudioClipPtr = std::shared_ptr<AudioClip>;
