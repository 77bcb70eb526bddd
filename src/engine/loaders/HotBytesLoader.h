#pragma once

#include "engine/loaders/KWWWLoader.h"

namespace KelEngine {

// The bytes of a content file, from the downloads or from the package. Callers share them.
class HotBytesLoader : public KAbstractResourceLoader {
 public:
  static std::shared_ptr<HotBytesLoader> Load(const std::string& path, LoaderMode loaderMode);
  const std::string& Bytes() const { return bytes_; }
  float Progress() const override { return www_ ? www_->Progress() : KAbstractResourceLoader::Progress(); }

 protected:
  void Init(LoaderMode mode) override;
  void DoDispose() override;

 private:
  std::string bytes_;
  std::shared_ptr<KWWWLoader> www_;
};

}  // namespace KelEngine
