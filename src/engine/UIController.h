#pragma once

#include <string>
#include <string_view>

#include "engine/PanelParam.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

namespace KelEngine::UI {

// Stands on the root of a window and hears from the registry what happens to it.
class UIController : public Component {
  REFLECTED
 public:
  std::string UITemplateName, UIName;

  virtual void OnInit() {}
  virtual void BeforeOpen(const Args& onOpenArgs, const Delegate<void()>& doOpen) { doOpen(); }
  virtual void OnOpen(const Args& args) {}
  virtual void SetOpenPanelParam(const PanelParamPtr& param) {}
  virtual void CallInterface(const std::string& interfaceName, const Args& args) {}
  virtual void OnClose() {}
  virtual void BeforeClose(const Delegate<void()>& doCloseAction) { doCloseAction(); }  // may run it later

  // The component at a path below, or none.
  template <class T>
  Ref<T> GetControl(std::string_view uri, Ref<Object> findTrans = {}) const
  {
    const auto found = (findTrans ? findTrans : object())->Find(uri);
    return found ? found->template Get<T>() : Ref<T>();
  }
  // That of the first descendant of that name, depth first.
  template <class T>
  Ref<T> FindControl(std::string_view name) const
  {
    const auto found = FindGameObject(name);
    return found ? found->template Get<T>() : Ref<T>();
  }
  Ref<Object> FindGameObject(std::string_view name) const;
  void CloseWindow(const std::string& uiName = "");  // by default its own
};

}  // namespace KelEngine::UI
