#pragma once

#include <string>

#include "engine/loaders/AppEngine.h"
#include "engine/loaders/KAssetFileLoader.h"
#include "platform/base/Value.h"

namespace KelEngine {

// The size of pictures. The value tells how many times shorter their sides are.
enum class KResourceQuality { Hd = 1, Sd = 2, Ld = 4 };
// Which copy of a resource is used when it exists twice.
enum class KResourcePathPriorityType { Invalid, InAppPathPriority, PersistentDataPathPriority };

// Runs the coroutines of all loaders, frees what nobody uses, and finds resources: a downloaded copy is used
// before the one in the package.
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

  static bool Exists(const std::string& url);  // upper and lower case count as equal
  static bool ExistDocument(const std::string& url);
  static bool ExistStreaming(const std::string& url);
  // Whether there is a downloaded copy. The address is set in either case.
  static bool TryGetDocumentResourceUrl(const std::string& url, bool withFileProtocol, std::string& newUrl);
  static bool TryGetInAppStreamingUrl(const std::string& url, bool withFileProtocol, std::string& newUrl);
  static bool ContainsResourceUrl(const std::string& url);
  // `fullPath` is empty when there is no copy.
  static GetResourceFullPathType GetResourceFullPath(const std::string& url, bool withFileProtocol,
                                                     std::string& fullPath);
  static std::string GetResourceFullPath(const std::string& url, bool withFileProtocol = false);
  // The path with the usual ending. The arguments replace "{0}", "{1}" and so on.
  static std::string GetAssetBundlePath(const std::string& path, const Args& formats = {});

  // For any file in the package. Reading a missing one throws.
  static bool IsStreamingAssetsExists(const std::string& path);
  static std::string LoadSyncFromStreamingAssets(const std::string& path);

  static std::shared_ptr<KAssetFileLoader> LoadBundle(
      const std::string& path, const KAssetFileLoader::AssetFileBridgeDelegate& callback = {});
  static std::shared_ptr<KAssetFileLoader> LoadBundleAsync(const std::string& path);

 protected:
  void Update() override;
};

}  // namespace KelEngine
