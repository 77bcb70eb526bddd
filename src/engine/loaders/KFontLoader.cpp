/*
 * Loads a font through the shared loader of its path and hands it to the callback after the load.
 */
#include "engine/loaders/KFontLoader.h"

namespace KelEngine {

std::shared_ptr<KFontLoader> KFontLoader::Load(const std::string& path,
                                               const Delegate<void(bool isOk, const FontPtr& font)>& callback)
{
  return AutoNew(path, LoaderMode::Async, callback, &KFontLoader::Asset);
}

FontPtr KFontLoader::Asset() const
{
  // None when the asset isn't a font.
  return file_ ? std::dynamic_pointer_cast<Font>(file_->Asset()) : nullptr;
}

}  // namespace KelEngine
