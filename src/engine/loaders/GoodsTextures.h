#pragma once

#include <string>

#include "platform/base/Delegate.h"
#include "platform/drawing/Texture.h"

// The pictures of goods, wrappings and gifts. Each has an archive of its own and stays loaded.
struct GoodsTextures {
  using Callback = Delegate<void(const TexturePtr&)>;
  // `group` is the folder; the name of the thing replaces "{0}" in `fileFormat`. Calls back at once. For an
  // empty name it passes none. When the picture doesn't exist, it doesn't call back, and the old picture
  // stays.
  static void Get(const std::string& group, const std::string& fileFormat, const std::string& name,
                  const Callback& callback);
  // Loads a picture by its path, "goodssprite_package/50010001f.png". None when it doesn't exist.
  static TexturePtr Load(const std::string& path);
};
