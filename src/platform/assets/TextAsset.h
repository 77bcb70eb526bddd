#pragma once

#include <string>

#include "platform/base/Asset.h"

// Any bytes, for example a text, a table or a script.
struct TextAsset : Asset {
  std::string text;
};
