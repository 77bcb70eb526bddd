/*
 * Declares a typed loader that adds an image to the file held by its base class, so both have to
 * be given up on disposal.
 */
#pragma once

#include "engine/loaders/KTypedAssetLoader.h"
#include "platform/drawing/Image.h"

namespace KelEngine {

// A shared picture as sprites show it.
class KSpriteLoader : public KTypedAssetLoader {
 public:
  using CSpriteLoaderDelegate = Delegate<void(bool isOk, const ImagePtr& tex)>;

  static std::shared_ptr<KSpriteLoader> Load(const std::string& path,
                                             const CSpriteLoaderDelegate& callback = {});
  // Null until `OnFileLoaded` has run, and again after disposal.
  const ImagePtr& Asset() const { return asset_; }

 protected:
  void OnFileLoaded(bool isOk) override;
  void DoDispose() override;

 private:
  ImagePtr asset_;
};

}  // namespace KelEngine
