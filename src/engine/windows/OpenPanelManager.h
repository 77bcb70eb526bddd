#pragma once

#include <deque>
#include <string>
#include <vector>

#include "core/basics/Singleton.h"
#include "engine/windows/PanelParam.h"

namespace KelEngine::UI {
class CUILoadState;
}

// Decides which other windows close when a window opens or closes. It remembers the order in which they
// opened: the last one is on top.
class OpenPanelManager : public SingletonProvider<OpenPanelManager> {
 public:
  void OpenWindow(const PanelParamPtr& param);
  void SequentialOpenWindow(const PanelParamPtr& param);
  // `UIModule` calls this for each window that closes.
  void CloseWindow(const std::string& uiTemplateName, bool onlyRemoveRecord);
  // Closes those that may close automatically, of this mode; None means all modes.
  bool ClosePopWindow(PanelMode type);
  void CloseTopWindow(bool ball);  // covers first, then pop-ups; both with `ball`

  bool GoBack();  // for the back key: the top window that can be left is left; false when there is none

  bool HavingMask() const;
  int OpenedPanelNum(PanelMode type) const;
  // Whether a window is open besides the main screen and the one with this name.
  bool HasOpenWindow(const std::string& except = "") const;
  bool isMeOpening(const std::string& panelName) const;
  // The main screen, and windows that were opened without this class, don't count as open windows.
  bool isIngoringPanel(const KelEngine::UI::CUILoadState& state) const;
  bool IsCovered(const std::string& panelName) const;  // whether another window lies over this one
  void Clear();

 private:
  // Windows that open one after another.
  struct OpenQueue {
    std::deque<PanelParamPtr> qPanels;
    bool isOpen = false;

    void AddPanel(const PanelParamPtr& data);
    void OnClose();  // opens the next one
  };

  void __AddOpenPanel(const PanelParamPtr& param);
  bool __RemoveOpenPanel(const std::string& name);
  // Whether a window has parameters and counts as open. A script may replace `isIngoringPanel`, so its
  // answer doesn't prove that there are parameters.
  bool Counts(const KelEngine::UI::CUILoadState& state) const;
  // The top one of those that are shown. A window opened as `None` can have a record without being shown.
  PanelParamPtr Top() const;
  void __OpenWindowForRefresh(const PanelParamPtr& param);

  OpenQueue openQueue;
  std::vector<PanelParamPtr> m_OpenedPanels;
};
