#pragma once

#include <string>
#include <utility>

#include "core/basics/Singleton.h"
#include "platform/base/OrderedMap.h"
#include "platform/base/Value.h"

// The order of pop-ups. Lower values come first.
enum class PopupPriority {
  SignInPanel,
  RankJournalPanel,
  UserLevelUp,
  TheNewFlowerPanel,
  SevenDayPopup,
  LevelUpSevenDayPopup,
  NewLevelScene
};

// Shows several pop-up windows one after another. Each waits under its window's name. When one closes, the
// next one opens. After the last one a callback is called.
class PopupProxy : public SingletonProvider<PopupProxy> {
 public:
  void AddPopUpPanel(const std::string& panelName, PopupPriority priority, Args param = {});
  // The listener of the event opens the window of this name. If the name isn't a window's, the listener must
  // call `CloseWindow` with it, whatever happens.
  void AddPopUpEvent(const std::string& panelName, const std::string& eventName, PopupPriority priority,
                     Args param = {});
  void StartPopUp(const Delegate<void()>& finished = {});
  void CloseWindow(const std::string& windowName);
  void NewOrClear();
  // For a pop-up that adds others after it has closed: it calls `StartPopUp` with the callback then.
  Delegate<void()> TakeFinished() { return std::exchange(onFinished, {}); }

  bool IsOver() const { return !needPopPanels.contains(m_CurPanelname); }  // none is shown, and none follows
  bool IsWaitingOrShown(const std::string& panelName) const { return needPopPanels.contains(panelName); }
  const std::string& CurrentPanelName() const { return m_CurPanelname; }
  PopupPriority CurrentPanelPriority() const { return m_CurPanelPriority; }
  bool IsPopupStart = false;  // a pop-up is shown

 private:
  struct NeedPopPanelInfo {
    std::string PopEventName;  // "" when a window is opened directly
    Args PopParm;
    PopupPriority priority = PopupPriority::SignInPanel;
  };

  OrderedMap<std::string, NeedPopPanelInfo> needPopPanels;
  Delegate<void()> onFinished;
  std::string m_CurPanelname;
  PopupPriority m_CurPanelPriority = PopupPriority::SignInPanel;
};
