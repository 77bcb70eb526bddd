#pragma once

#include <string>

#include "platform/base/Delegate.h"
#include "platform/drawing/Texture.h"

// The pictures of goods, their wrapping and gifts, each in an archive of its own. One that was loaded stays.
struct GoodsTextures {
  using Callback = Delegate<void(const TexturePtr&)>;
  // `group` names the folder, "{0}" in `fileFormat` the thing. Answers at once; with none for an empty name,
  // and not at all when there is no such picture: what was shown before stays.
  static void Get(const std::string& group, const std::string& fileFormat, const std::string& name,
                  const Callback& callback);
  // By its path, "goodssprite_package/50010001f.png"; none when there is no such picture.
  static TexturePtr Load(const std::string& path);
};
