/*
 * Loads pictures of goods synchronously and keeps them in a static map by their lower-case file
 * name, so a callback runs before `Get` returns.
 */
#include "engine/loaders/GoodsTextures.h"

#include <unordered_map>

#include "engine/loaders/KAssetFileLoader.h"
#include "engine/loaders/KResourceModule.h"
#include "platform/base/Format.h"
#include "platform/base/Text.h"

void GoodsTextures::Get(const std::string& group, const std::string& fileFormat, const std::string& name,
                        const Callback& callback)
{
  if (!callback) return;
  if (name.empty()) return callback(nullptr);
  const TexturePtr texture = Load("GoodsSprite_" + group + "/" + Format(fileFormat, {name}) + ".png");
  if (texture) callback(TexturePtr(texture));
}

TexturePtr GoodsTextures::Load(const std::string& path)
{
  using namespace KelEngine;
  static std::unordered_map<std::string, TexturePtr> textures;
  const std::string file = Text::ToLower(path) + ".unity3d";
  // The reference points into the map, so assigning to it below fills the cache. A missing file
  // leaves a null entry and is looked for again next time.
  TexturePtr& texture = textures[file];
  if (!texture && KResourceModule::Exists(file)) {
    const auto loader = KAssetFileLoader::Load(file, {}, LoaderMode::Sync);
    texture = std::dynamic_pointer_cast<Texture>(loader->Asset());
    loader->Release();
  }
  return texture;
}
