/*
 * Finds the picture of a thing by a path built from group and name, loads it within the call on
 * first use and keeps it in a table for later calls.
 */
#include "engine/GoodsTextures.h"

#include <unordered_map>

#include "engine/KAssetFileLoader.h"
#include "engine/KResourceModule.h"
#include "platform/base/Format.h"
#include "platform/base/Text.h"

void GoodsTextures::Get(const std::string& group, const std::string& fileFormat, const std::string& name,
                        const Callback& callback)
{
  using namespace KelEngine;
  if (!callback) return;
  if (name.empty()) return callback(nullptr);
  static std::unordered_map<std::string, TexturePtr> textures;
  // Group "package", format "{0}F" and name "50010001" give
  // "goodssprite_package/50010001f.png.unity3d".
  const std::string path =
      Text::ToLower("GoodsSprite_" + group + "/" + Format(fileFormat, {name}) + ".png.unity3d");
  // A missing picture leaves an empty entry, which doesn't count as loaded: the next call looks
  // for the file again.
  TexturePtr& texture = textures[path];
  if (!texture && KResourceModule::Exists(path)) {
    const auto loader = KAssetFileLoader::Load(path, {}, LoaderMode::Sync);
    texture = std::dynamic_pointer_cast<Texture>(loader->Asset());
    loader->Release();
  }
  if (texture) callback(TexturePtr(texture));
}
