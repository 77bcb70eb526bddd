#pragma once

#include <string>

#include "core/Singleton.h"
#include "platform/base/OrderedMap.h"
#include "platform/base/Value.h"

// Which pop-up comes first; lower ones do.
enum class PopupPriority {
  SignInPanel,
  RankJournalPanel,
  UserLevelUp,
  TheNewFlowerPanel,
  SevenDayPopup,
  LevelUpSevenDayPopup
};

// Shows windows that pop up by themselves one after another. Each waits under the name of its window, and the
// next one comes when that has closed; after the last one a callback runs.
class PopupProxy : public SingletonProvider<PopupProxy> {
 public:
  void AddPopUpPanel(const std::string& panelName, PopupPriority priority, Args param = {});
  // An event whose listener opens the window of that name. Or the name is another one, which whoever hears
  // the event has to close in every case.
  void AddPopUpEvent(const std::string& panelName, const std::string& eventName, PopupPriority priority,
                     Args param = {});
  void StartPopUp(const Delegate<void()>& finished = {});
  void CloseWindow(const std::string& windowName);
  void NewOrClear();

  const std::string& CurrentPanelName() const { return m_CurPanelname; }
  PopupPriority CurrentPanelPriority() const { return m_CurPanelPriority; }
  bool IsPopupStart = false;  // one is showing

 private:
  struct NeedPopPanelInfo {
    std::string PopEventName;  // "" for a window
    Args PopParm;
    PopupPriority priority = PopupPriority::SignInPanel;
  };

  OrderedMap<std::string, NeedPopPanelInfo> needPopPanels;
  Delegate<void()> onFinished;
  std::string m_CurPanelname;
  PopupPriority m_CurPanelPriority = PopupPriority::SignInPanel;
};
