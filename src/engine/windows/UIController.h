#pragma once

#include <string>
#include <string_view>

#include "engine/tools/KBehaviour.h"
#include "engine/tools/KEngineExtensions.h"
#include "engine/windows/PanelParam.h"
#include "platform/scene/Object.h"

namespace KelEngine::UI {

// A component on the root of a window. `UIModule` calls it when the window opens, closes or is destroyed.
class UIController : public KBehaviour {
  REFLECTED
 public:
  std::string UITemplateName, UIName;

  virtual void OnInit() {}
  virtual void BeforeOpen(const Args& onOpenArgs, const Delegate<void()>& doOpen) { doOpen(); }
  virtual void OnOpen(const Args& args) {}
  virtual void SetOpenPanelParam(const PanelParamPtr& param) {}
  virtual void CallInterface(const std::string& interfaceName, const Args& args) {}
  virtual void OnClose() {}
  // An override may call the action later.
  virtual void BeforeClose(const Delegate<void()>& doCloseAction) { doCloseAction(); }

  // The component at a path below, or none.
  template <class T>
  Ref<T> GetControl(std::string_view uri, Ref<Object> findTrans = {}) const
  {
    const auto found = (findTrans ? findTrans : object())->Find(uri);
    return found ? found->template Get<T>() : Ref<T>();
  }
  // The component of the first descendant with this name, or none.
  template <class T>
  Ref<T> FindControl(const std::string& name) const
  {
    const auto found = FindGameObject(name);
    return found ? found->template Get<T>() : Ref<T>();
  }
  Ref<Object> FindGameObject(const std::string& name) const { return DFSFindObject(object(), name); }
  Ref<Object> DFSFindObject(const Ref<Object>& parent, const std::string& name) const;
  void DestroyGameObjectChildren(const Ref<Object>& go);

  void OpenWindow(const std::string& uiName, const Args& args = {});
  void CloseWindow(const std::string& uiName = "");  // closes itself if no name is given
  template <class T>
  static T GetFromArgs(const Args& openArgs, size_t offset)
  {
    return Arg<T>(openArgs, offset);
  }
};

}  // namespace KelEngine::UI
