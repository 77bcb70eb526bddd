/*
 * Reads the texture straight from the loaded file on each call instead of keeping a pointer of its
 * own, so disposal needs no extra step.
 */
#include "engine/loaders/KTextureLoader.h"

#include "platform/base/Format.h"

namespace KelEngine {

std::shared_ptr<KTextureLoader> KTextureLoader::Load(const std::string& path,
                                                     const CTextureLoaderDelegate& callback)
{
  return AutoNew(path, LoaderMode::Async, callback, &KTextureLoader::Asset);
}

TexturePtr KTextureLoader::Asset() const
{
  // Null without a file, and also when the asset is of another type.
  return file_ ? std::dynamic_pointer_cast<Texture>(file_->Asset()) : nullptr;
}

std::string KTextureLoader::Desc() const
{
  const auto tex = Asset();
  if (!tex) return "";
  // The third number is the count of pixels: 64 by 32 gives "64*32-2048-" and then the format.
  return Format("{0}*{1}-{2}-{3}", {tex->width, tex->height, tex->width * tex->height, tex->format});
}

}  // namespace KelEngine
