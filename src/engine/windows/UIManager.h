#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/basics/KelSingleInstance.h"
#include "engine/messages/LoadingPanel.h"
#include "engine/windows/CUILoadState.h"
#include "platform/base/OrderedMap.h"

namespace Kel {

// Holds the loading screen. It also loads the templates of common windows during the start, so that they open
// at once.
class UIManager : public KelSingleInstance<UIManager> {
  REFLECTED
 public:
  LoadingPanel::BarSetter Loading(bool keepBkgnd, const Delegate<void()>& done, const std::string& tip,
                                  float duration, bool hasMum, bool hasMumMask);
  void CloseLoading(bool keepBkgnd);
  void LoadingMum(bool withMask, bool withRandomTip);
  void CloseMum();
  void CoverWindows(bool covers);  // with the loading screen
  bool AreWindowsCovered();

  void StartAdvanceLoaderUI(const Delegate<void()>& finishBack, const Delegate<void(float)>& progressBack);
  static int AdvanceResourceCount();
  static std::vector<std::string> AdvancedUIList();
  // The template of a window that was loaded during the start, or none. The window then counts as one more
  // user of it.
  std::shared_ptr<KelEngine::UI::UILoadRequest> GetUIPanel(KelEngine::UI::CUILoadState& state);

 protected:
  void Awake() override;

 private:
  struct UIResData {
    std::shared_ptr<KelEngine::KStaticAssetLoader> loader;
    std::shared_ptr<KelEngine::UI::UILoadRequest> request;
  };

  void loaderUI(const std::vector<std::string>& names, const Delegate<void()>& finishBack,
                const Delegate<void(float)>& progressBack);
  Routine LoadAhead(std::vector<std::string> names, Delegate<void()> finishBack,
                    Delegate<void(float)> progressBack);

  const Ref<LoadingPanel>& Panel();

  Ref<LoadingPanel> loadingPanel;
  OrderedMap<std::string, UIResData> UICacheList;
};

}  // namespace Kel
