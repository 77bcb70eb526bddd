#pragma once

#include "engine/loaders/KTypedAssetLoader.h"
#include "platform/drawing/Texture.h"

namespace KelEngine {

// A shared picture that has an archive of its own: a portrait, the page of a notice.
class KTextureLoader : public KTypedAssetLoader {
 public:
  using CTextureLoaderDelegate = Delegate<void(bool isOk, const TexturePtr& tex)>;

  static std::shared_ptr<KTextureLoader> Load(const std::string& path,
                                              const CTextureLoaderDelegate& callback = {});
  TexturePtr Asset() const;
  std::string Desc() const override;  // "256*128-32768-RGBA32"
};

}  // namespace KelEngine
