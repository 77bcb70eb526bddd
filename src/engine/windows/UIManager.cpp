/*
 * Passes calls on to the loading screen of the scene, and keeps a cache of window templates that
 * were loaded ahead. `StartAdvanceLoaderUI` starts a routine that fills the cache in the order of
 * the list. `GetUIPanel` later answers from it, and a null answer means that the window must be
 * loaded in the usual way.
 */
#include "engine/windows/UIManager.h"

#include <algorithm>

#include "config/ConfigManagerExt.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Scene.h"

namespace Kel {

REFLECT(UIManager, Component)

namespace {

constexpr size_t loadedTogether = 12;

}  // namespace

void UIManager::Awake()
{
  Panel();
}

// The loading screen of the present scene.
const Ref<LoadingPanel>& UIManager::Panel()
{
  // The scene is searched only while no panel is held, so after a miss the next call tries again.
  const auto found = loadingPanel ? Ref<Object>() : Scene::FindTag("LoadingPanel");
  if (found) loadingPanel = found->Get<LoadingPanel>();
  return loadingPanel;
}

LoadingPanel::BarSetter UIManager::Loading(bool keepBkgnd, const Delegate<void()>& done,
                                           const std::string& tip, float duration, bool hasMum,
                                           bool hasMumMask)
{
  if (!Panel()) return {};
  return loadingPanel->ShowLoading(keepBkgnd, done, tip, duration, hasMum, hasMumMask);
}

void UIManager::CloseLoading(bool keepBkgnd)
{
  if (Panel()) loadingPanel->CloseLoading(keepBkgnd);
}

void UIManager::LoadingMum(bool withMask, bool withRandomTip)
{
  if (Panel()) loadingPanel->ShowChrysanthemum(withMask, withRandomTip ? ConfigManagerExt::RandomTip() : "");
}

void UIManager::CloseMum()
{
  if (Panel()) loadingPanel->CloseChrysanthemun();
}

void UIManager::CoverWindows(bool covers)
{
  if (Panel()) loadingPanel->CoverWindows(covers);
}

bool UIManager::AreWindowsCovered()
{
  return Panel() && loadingPanel->coversWindows();
}

std::vector<std::string> UIManager::AdvancedUIList()
{
  std::vector<std::string> names = {WindowName::SLoginPanel()};
  constexpr bool yes = true, no = false;
// Turns each entry of the list into one `if` on its `ahead` flag. The other arguments play no part
// here.
#define WINDOW(name, mode, mask, closes, ahead) \
  if (ahead) names.push_back(#name);
#include "engine/windows/windows.def"
#undef WINDOW
  return names;
}

int UIManager::AdvanceResourceCount()
{
  return static_cast<int>(AdvancedUIList().size());
}

void UIManager::StartAdvanceLoaderUI(const Delegate<void()>& finishBack,
                                     const Delegate<void(float)>& progressBack)
{
  loaderUI(AdvancedUIList(), finishBack, progressBack);
}

void UIManager::loaderUI(const std::vector<std::string>& names, const Delegate<void()>& finishBack,
                         const Delegate<void(float)>& progressBack)
{
  StartRoutine(LoadAhead(names, finishBack, progressBack));
}

// The parameters are taken by value, because the routine goes on after its caller has returned and
// references could dangle.
Routine UIManager::LoadAhead(std::vector<std::string> names, Delegate<void()> finishBack,
                             Delegate<void(float)> progressBack)
{
  using namespace KelEngine;
  // A load mostly waits for frames, so all templates are loaded at the same time.
  std::vector<std::shared_ptr<KStaticAssetLoader>> loaders;
  for (size_t i = 0; i < names.size(); i++) {
    // Keeps up to 12 loads begun from the present one on. With 30 names, 0 to 11 start first, 12
    // starts when 0 is done, and from `i` = 18 on all have started.
    while (loaders.size() < std::min(i + loadedTogether, names.size())) {
      loaders.push_back(KStaticAssetLoader::Load("views/" + names[loaders.size()] + ".prefab.unity3d", {},
                                                 LoaderMode::Async));
    }
    const auto& loader = loaders[i];
    while (!loader->IsCompleted()) co_await Frame();
    // Reports a count and not a fraction: it runs from 1 to the number of names.
    progressBack(static_cast<float>(i) + 1);
    const auto request = std::make_shared<UI::UILoadRequest>();
    // An asset that is missing or no template gives null. The entry is stored all the same, and
    // `GetUIPanel` then answers with none.
    request->Asset = std::dynamic_pointer_cast<Template>(loader->TheAsset());
    UICacheList[names[i]] = {loader, request};
  }
  finishBack();
}

std::shared_ptr<KelEngine::UI::UILoadRequest> UIManager::GetUIPanel(KelEngine::UI::CUILoadState& state)
{
  const UIResData* cached = UICacheList.Get(state.TemplateName);
  if (!cached || !cached->request->Asset) return nullptr;
  // The template is loaded already, so this returns at once. It counts the window as one more user of it.
  state.UIResourceLoader = KelEngine::KStaticAssetLoader::Load(
      "views/" + state.TemplateName + ".prefab.unity3d", {}, KelEngine::LoaderMode::Async);
  return cached->request;
}

}  // namespace Kel
