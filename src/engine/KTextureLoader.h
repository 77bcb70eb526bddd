#pragma once

#include "engine/KAssetFileLoader.h"
#include "platform/drawing/Texture.h"

namespace KelEngine {

// A shared picture that has an archive of its own: a portrait, the page of a notice.
class KTextureLoader : public KAbstractResourceLoader {
 public:
  using CTextureLoaderDelegate = Delegate<void(bool isOk, const TexturePtr& tex)>;

  static std::shared_ptr<KTextureLoader> Load(const std::string& path, CTextureLoaderDelegate callback = {});
  TexturePtr Asset() const;
  float Progress() const override { return file_ ? file_->Progress() : 0; }

 protected:
  void Init(LoaderMode mode) override;
  void DoDispose() override;

 private:
  std::shared_ptr<KAssetFileLoader> file_;
};

}  // namespace KelEngine
