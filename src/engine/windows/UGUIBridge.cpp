/*
 * Finds a window's controller class by its name and loads its template over several frames,
 * handing the result back through the request.
 */
#include "engine/windows/UGUIBridge.h"

#include "engine/loaders/AppEngine.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"

namespace KelEngine::UI {

Ref<UIController> UGUIBridge::CreateUIController(const Ref<Object>& uiObj, const std::string& uiTemplateName)
{
  const TypeInfo* type = TypeInfo::Find("KUI" + uiTemplateName);
  // Without a class of that name the result is an empty reference.
  return type ? RefCast<UIController>(uiObj->Add(*type)) : Ref<UIController>();
}

Routine UGUIBridge::LoadUIAsset(std::shared_ptr<CUILoadState> loadState,
                                std::shared_ptr<UILoadRequest> request)
{
  const std::string ending = AppEngine::GetConfig("KelEngine", "AssetBundleExt");
  return LoadTemplate(Format("UI/{0}.prefab{1}", {loadState->TemplateName, ending}), loadState, request);
}

// The parameters are taken by value, as the routine still needs them after its caller has
// returned.
Routine LoadTemplate(std::string path, std::shared_ptr<CUILoadState> loadState,
                     std::shared_ptr<UILoadRequest> request)
{
  const auto loader = KStaticAssetLoader::Load(path, {}, LoaderMode::Async);
  loadState->UIResourceLoader = loader;
  while (!loader->IsCompleted()) co_await Frame();
  // Stays null when there is no asset or it isn't a template, so whoever waits must check it.
  request->Asset = std::dynamic_pointer_cast<Template>(loader->TheAsset());
}

}  // namespace KelEngine::UI
