/*
 * Finds resource files in two places, a writable data folder and the package, and hands archive
 * paths on to the file loader. Both places use the same relative folder, and a url is simply
 * appended to it. The lookups build on each other: the Try methods set an address and test the
 * file, `GetResourceFullPath` chooses between them, and `ContainsResourceUrl` only asks whether a
 * path came out. The component itself exists once, is made on first use, and drives the clean-up
 * of unused loaders from its update.
 */
#include "engine/loaders/KResourceModule.h"

#include <stdexcept>

#include "core/basics/FileManager.h"
#include "core/basics/Util.h"
#include "engine/loaders/AppEngine.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "platform/scene/Scene.h"

namespace KelEngine {

REFLECT(KResourceModule, Component)

KResourceQuality KResourceModule::Quality = KResourceQuality::Sd;
// With this value `GetResourceFullPath` looks in the data folder first and falls back to the
// package.
KResourcePathPriorityType KResourceModule::ResourcePathPriorityType =
    KResourcePathPriorityType::PersistentDataPathPriority;

KResourceModule* KResourceModule::Instance()
{
  // The reference is remembered between calls. When it is unset, the holder is searched by name
  // before a new one is made, so an existing object is used again.
  static Ref<KResourceModule> instance;
  if (instance) return instance.get();
  Ref<Object> holder = Scene::Find("_ResourceModule_");
  if (!holder) {
    holder = Object::New("_ResourceModule_");
    Scene::Keep(holder);
  }
  instance = holder->Add<KResourceModule>();
  return instance.get();
}

Routine KResourceModule::Init()
{
  // There is nothing to prepare, so the coroutine ends at once.
  co_return;
}

void KResourceModule::Update()
{
  KAbstractResourceLoader::CheckGcCollect();
}

std::string KResourceModule::DocumentResourcesPathWithoutFileProtocol()
{
  // `BundlesPathRelative` ends with a slash, so callers append a url without one: with the data
  // path "/data", the url "ui/shop" becomes "/data/BundleResources/ui/shop".
  return Kel::Util::DataPath() + "/" + BundlesPathRelative;
}

std::string KResourceModule::BundlesPathWithoutFileProtocol()
{
  return Kel::Util::StreamingAssetsPath() + "/" + BundlesPathRelative;
}

std::string KResourceModule::DocumentResourcesPath()
{
  return Kel::FileManager::formatSandboxDataPath(BundlesPathRelative);
}

std::string KResourceModule::BundlesPathWithProtocol()
{
  return Kel::FileManager::formatAssetFullPath(BundlesPathRelative);
}

bool KResourceModule::Exists(const std::string& url)
{
  // Only this check lowers the letters; the two methods it calls take the url as it is. "UI/Shop"
  // is looked up as "ui/shop", so files must have lower-case names to be found here.
  const std::string path = Text::ToLower(url);
  // Without the test for an empty text, the folder itself would be looked up.
  return !path.empty() && (ExistDocument(path) || ExistStreaming(path));
}

bool KResourceModule::ExistDocument(const std::string& url)
{
  return Files::Exists(DocumentResourcesPathWithoutFileProtocol() + url);
}

bool KResourceModule::ExistStreaming(const std::string& url)
{
  return Files::Exists(BundlesPathWithoutFileProtocol() + url);
}

bool KResourceModule::TryGetDocumentResourceUrl(const std::string& url, bool withFileProtocol,
                                                std::string& newUrl)
{
  // The protocol only changes the address handed back. The test below builds its own plain path,
  // because the file system needs one without a protocol.
  newUrl = (withFileProtocol ? DocumentResourcesPath() : DocumentResourcesPathWithoutFileProtocol()) + url;
  return ExistDocument(url);
}

bool KResourceModule::TryGetInAppStreamingUrl(const std::string& url, bool withFileProtocol,
                                              std::string& newUrl)
{
  newUrl = (withFileProtocol ? BundlesPathWithProtocol() : BundlesPathWithoutFileProtocol()) + url;
  return ExistStreaming(url);
}

bool KResourceModule::ContainsResourceUrl(const std::string& url)
{
  // An empty path is the sign for "not found", so this relies on `GetResourceFullPath` clearing
  // it.
  return !GetResourceFullPath(url).empty();
}

KResourceModule::GetResourceFullPathType KResourceModule::GetResourceFullPath(const std::string& url,
                                                                              bool withFileProtocol,
                                                                              std::string& fullPath)
{
  // The order of the two tests is the priority. With another priority type the data folder isn't
  // searched at all, and only the package counts.
  if (ResourcePathPriorityType == KResourcePathPriorityType::PersistentDataPathPriority &&
      TryGetDocumentResourceUrl(url, withFileProtocol, fullPath)) {
    return GetResourceFullPathType::InDocument;
  }
  if (TryGetInAppStreamingUrl(url, withFileProtocol, fullPath)) return GetResourceFullPathType::InApp;
  // The Try method has already written an address although no file is there, so it must be
  // removed: callers take an empty path as "not found".
  fullPath.clear();
  return GetResourceFullPathType::Invalid;
}

std::string KResourceModule::GetResourceFullPath(const std::string& url, bool withFileProtocol)
{
  std::string fullPath;
  GetResourceFullPath(url, withFileProtocol, fullPath);
  return fullPath;
}

std::string KResourceModule::GetAssetBundlePath(const std::string& path, const Args& formats)
{
  // The ending is added before the arguments are filled in. If it is ".ab", "ui/{0}" with the
  // argument "shop" gives "ui/shop.ab".
  return Format(path + AppEngine::GetConfig(KEngineDefaultConfigs::AssetBundleExt), formats);
}

bool KResourceModule::IsStreamingAssetsExists(const std::string& path)
{
  // The path starts at the root of the package's files, not in `BundlesPathRelative`.
  return Files::Exists(Kel::Util::StreamingAssetsPath() + "/" + path);
}

std::string KResourceModule::LoadSyncFromStreamingAssets(const std::string& path)
{
  auto bytes = Files::Read(Kel::Util::StreamingAssetsPath() + "/" + path);
  if (!bytes) throw std::runtime_error("Not exist StreamingAssets path: " + path);
  return std::move(*bytes);
}

std::shared_ptr<KAssetFileLoader> KResourceModule::LoadBundle(
    const std::string& path, const KAssetFileLoader::AssetFileBridgeDelegate& callback)
{
  // Asks for synchronous loading, while `LoadBundleAsync` passes no mode and so gets the default
  // of `KAssetFileLoader::Load`.
  return KAssetFileLoader::Load(path, callback, LoaderMode::Sync);
}

std::shared_ptr<KAssetFileLoader> KResourceModule::LoadBundleAsync(const std::string& path)
{
  return KAssetFileLoader::Load(path);
}

}  // namespace KelEngine
