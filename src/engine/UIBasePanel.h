#pragma once

#include <string>
#include <vector>

#include "engine/PanelParam.h"
#include "platform/widgets/EventListener.h"

// Base of the game's windows: a component on the window's root. It gives them close buttons, the one dark
// mask that all share, and the game's habits on opening and closing. The main screen's tells the map which
// touches are the map's.
class UIBasePanel : public Component {
  REFLECTED
 public:
  std::vector<Ref<EventListener>> CloseListeners;  // close buttons; empty places are skipped
  static inline Delegate<void()> OnOpenedForGuide;
  static inline Delegate<void(const Ref<Object>& window)> HideTips;  // all that belong to things in it

  bool isMainUI() const { return myPanelParam && myPanelParam->isMainPanel; }

  virtual void InitPanel();                   // once, after the window was made
  virtual void OnOpen(const Args& args);      // each time it opens
  virtual void OnCalcDepth(int baseDepth) {}  // with the depth of its panel, -1 without one
  virtual void SetOpenPanelParam(const PanelParamPtr& param);
  virtual void onClose();
  virtual void onCloseComplete();
  virtual void Close(Object* obj = nullptr);
  virtual void BeforeClose(const Delegate<void()>& doCloseAction) { doCloseAction(); }
  virtual void Locating(int itemID) {}  // shows the thing that somebody was led to
  void CalcDepth();
  // The player leaves: calls `Close`, and closes the window all the same when that fails.
  void Leave(Object* button = nullptr);

  // Runs once, when the window closes or goes, also when its `onClose` fails: for what the window has locked
  // or switched off while it is open.
  void Finally(const Delegate<void()>& open) { whenClosed.push_back(open); }

 protected:
  void OnDestroy() override;

  PanelParamPtr myPanelParam;

 private:
  void OpenAgain();  // what `Finally` was told
  void InitUIMask();
  void UpdateUIMaskInfo();
  void CameraHover(Object* go, bool hover);
  void CameraPress(Object* go, bool press);
  void CameraDrag(Object* go);
  void TellMap(Object* go, const char* onMask, const char* onMap, const char* onWidget);

  std::vector<Delegate<void()>> whenClosed;
  static inline Ref<Object> uiMask;
};
