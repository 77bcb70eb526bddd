#pragma once

#include <memory>
#include <string>

class Archive;

namespace Kel {

// Opens an archive at once, without the loaders and their reference counts. The caller must unload it.
struct AssetBundleHelper {
  // None for an empty path and for a file that can't be opened. A downloaded file is used before the one in
  // the package.
  static std::shared_ptr<Archive> LoadAssetBundleSync(const std::string& assetbundlePath);
};

}  // namespace Kel
