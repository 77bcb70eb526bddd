#pragma once

#include <string>
#include <vector>

#include "core/news/Listener.h"
#include "engine/windows/PanelParam.h"
#include "platform/widgets/EventListener.h"

// Base of the game's windows: a component on the root of each. It offers close buttons, the dark mask that
// all windows share, and what always happens when a window opens or closes. On the main screen it also tells
// the map which touches are meant for the map.
class UIBasePanel : public Component, public Listener {
  REFLECTED
 public:
  std::vector<Ref<EventListener>> CloseListeners;  // close buttons; empty entries are skipped
  static inline Delegate<void()> OnOpenedForGuide;
  // Hides the tips of all things in the window.
  static inline Delegate<void(const Ref<Object>& window)> HideTips;

  bool isMainUI() const { return myPanelParam && myPanelParam->isMainPanel; }

  virtual void InitPanel();                   // called once, after the window was made
  virtual void OnOpen(const Args& args);      // called each time it opens
  virtual void OnCalcDepth(int baseDepth) {}  // `baseDepth` is the depth of its panel, or -1 when it has none
  virtual void SetOpenPanelParam(const PanelParamPtr& param);
  virtual void onClose();
  virtual void onCloseComplete();
  virtual void Close(Object* obj = nullptr);
  virtual void BeforeClose(const Delegate<void()>& doCloseAction) { doCloseAction(); }
  virtual void Locating(int itemID) {}  // shows the thing to which the player was led
  void CalcDepth();
  // For when the player leaves the window. Calls `Close`, and closes the window also when `Close` throws.
  void Leave(Object* button = nullptr);

  // Runs `open` once, when the window closes or is destroyed, also when its `onClose` throws. Use it to
  // unlock what the window has locked or switched off.
  void Finally(const Delegate<void()>& open) { whenClosed_.push_back(open); }

 protected:
  void OnDestroy() override;
  // For the static `Close` of a window, which others call. If the window is still loading, it won't open.
  static void CloseIfOpen(const std::string& window);
  // For a window that still moves while it closes: what lies behind it can be tapped at once.
  void TakeMaskAway();

  PanelParamPtr myPanelParam;

 private:
  void addCloseFunc();
  void deferClose(Object* go);
  void OpenAgain();  // calls what `Finally` was given
  void InitUIMask();
  void UpdateUIMaskInfo();
  Object* MovedAt(Object* go) const;
  void CameraHover(Object* go, bool hover);
  void CameraPress(Object* go, bool press);
  void CameraDrag(Object* go);
  void TellMap(Object* go, const char* onMask, const char* onMap, const char* onWidget);

  std::vector<Delegate<void()>> whenClosed_;
  static inline Ref<Object> uiMask;
};
