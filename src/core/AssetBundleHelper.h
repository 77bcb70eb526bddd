#pragma once

#include <memory>
#include <string>

class Archive;

namespace Kel {

// Opens an archive at once, apart from the loaders and their reference counts. Who asks unloads it.
struct AssetBundleHelper {
  // None for an empty path and for what can't be opened. A downloaded copy wins over the one in the package.
  static std::shared_ptr<Archive> LoadAssetBundleSync(const std::string& assetbundlePath);
};

}  // namespace Kel
