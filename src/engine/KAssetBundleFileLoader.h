#pragma once

#include "engine/KAbstractResourceLoader.h"
#include "platform/assets/Archive.h"

namespace KelEngine {

// Opens an archive together with those that it needs. A downloaded copy wins over the one in the package;
// that is looked up at each opening.
class KAssetBundleFileLoader : public KAbstractResourceLoader {
 public:
  using Callback = Delegate<void(bool isOk, const std::shared_ptr<Archive>& ab)>;

  static std::shared_ptr<KAssetBundleFileLoader> Load(const std::string& url, Callback callback = {},
                                                      LoaderMode loaderMode = LoaderMode::Async);
  static void ClearData();  // the list of what needs what is read anew
  static std::string AssetBundleFormatPath(const std::string& path);

  const std::shared_ptr<Archive>& Bundle() const { return bundle_; }

 protected:
  void Init(LoaderMode mode) override;
  void DoDispose() override;

 private:
  static Routine Open(std::shared_ptr<KAssetBundleFileLoader> loader);

  std::shared_ptr<Archive> bundle_;
  std::vector<std::shared_ptr<KAssetBundleFileLoader>> needed_;
};

}  // namespace KelEngine
