#pragma once

#include <string>

#include "platform/base/Asset.h"

// Plain bytes: a text, a table, a script.
struct TextAsset : Asset {
  std::string text;
};
