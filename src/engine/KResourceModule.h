#pragma once

#include <string>

#include "engine/AppEngine.h"
#include "engine/KAssetFileLoader.h"
#include "platform/base/Value.h"

namespace KelEngine {

// Of large, usual and small pictures; one side of them is so many times shorter.
enum class KResourceQuality { Hd = 1, Sd = 2, Ld = 4 };
// Which copy of a resource counts when there are two.
enum class KResourcePathPriorityType { Invalid, InAppPathPriority, PersistentDataPathPriority };

// Runs the routines of all loaders, collects what nobody holds, and knows where resources lie: the copies
// that were downloaded before those in the package.
class KResourceModule : public Component, public IModuleInitable {
  REFLECTED
 public:
  enum class GetResourceFullPathType { Invalid, InApp, InDocument };
  static constexpr const char* BundlesPathRelative = "BundleResources/";

  static KResourceQuality Quality;
  static float TextureScale() { return 1 / static_cast<float>(Quality); }
  static KResourcePathPriorityType ResourcePathPriorityType;

  static KResourceModule* Instance();
  Routine Init() override;

  // The folders of archives, as paths and as addresses.
  static std::string DocumentResourcesPathWithoutFileProtocol();
  static std::string BundlesPathWithoutFileProtocol();
  static std::string DocumentResourcesPath();
  static std::string BundlesPathWithProtocol();

  static bool Exists(const std::string& url);  // without regard to case
  static bool ExistDocument(const std::string& url);
  static bool ExistStreaming(const std::string& url);
  // Whether there is such a copy, and where it is or would be.
  static bool TryGetDocumentResourceUrl(const std::string& url, bool withFileProtocol, std::string& newUrl);
  static bool TryGetInAppStreamingUrl(const std::string& url, bool withFileProtocol, std::string& newUrl);
  static bool ContainsResourceUrl(const std::string& url);
  // `fullPath` is empty when there is no copy.
  static GetResourceFullPathType GetResourceFullPath(const std::string& url, bool withFileProtocol,
                                                     std::string& fullPath);
  static std::string GetResourceFullPath(const std::string& url, bool withFileProtocol = false);
  // The path followed by the usual ending, with its places filled.
  static std::string GetAssetBundlePath(const std::string& path, const Args& formats = {});

  // Of any file in the package; a missing one is an error.
  static bool IsStreamingAssetsExists(const std::string& path);
  static std::string LoadSyncFromStreamingAssets(const std::string& path);

  static std::shared_ptr<KAssetFileLoader> LoadBundle(
      const std::string& path, const KAssetFileLoader::AssetFileBridgeDelegate& callback = {});
  static std::shared_ptr<KAssetFileLoader> LoadBundleAsync(const std::string& path);

 protected:
  void Update() override;
};

}  // namespace KelEngine
