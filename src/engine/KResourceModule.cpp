/*
 * Finds resources in two folders, one for downloaded copies and one in the package, where the
 * downloaded copy wins. The path helpers only join strings; the disk is asked in ExistDocument and
 * ExistStreaming, on which the other lookups rest. Apart from that, the component's Update drives
 * the collection of loaders frame by frame.
 */
#include "engine/KResourceModule.h"

#include "engine/KAbstractResourceLoader.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/scene/Scene.h"

namespace KelEngine {

REFLECT(KResourceModule, Component)

namespace {

std::string InDocument(const std::string& url)
{
  return Application::dataFolder + "/" + KResourceModule::BundlesFolder + url;
}

std::string InPackage(const std::string& url)
{
  return Application::packageFolder + "/" + KResourceModule::BundlesFolder + url;
}

}  // namespace

KResourceModule* KResourceModule::Instance()
{
  // Looked up anew whenever the reference is empty; a kept object of that name is used again
  // before a new one is made.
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
  co_return;
}

void KResourceModule::Update()
{
  KAbstractResourceLoader::CheckGcCollect();
}

bool KResourceModule::Exists(const std::string& url)
{
  // "Views/A" is looked for as "views/a"; an empty url would name the folder itself, so it counts
  // as missing.
  const std::string path = Text::ToLower(url);
  return !path.empty() && (ExistDocument(path) || ExistStreaming(path));
}

bool KResourceModule::ExistDocument(const std::string& url)
{
  return Files::Exists(InDocument(url));
}

bool KResourceModule::ExistStreaming(const std::string& url)
{
  return Files::Exists(InPackage(url));
}

std::string KResourceModule::GetResourceFullPath(const std::string& url)
{
  // Without a copy in either place this still answers the package path.
  return ExistDocument(url) ? InDocument(url) : InPackage(url);
}

}  // namespace KelEngine
