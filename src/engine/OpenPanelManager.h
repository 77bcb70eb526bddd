#pragma once

#include <deque>
#include <string>
#include <vector>

#include "core/Singleton.h"
#include "engine/PanelParam.h"

// Decides what happens to the other windows when one opens or closes, and remembers in which order they
// opened; the last one is on top.
class OpenPanelManager : public SingletonProvider<OpenPanelManager> {
 public:
  void OpenWindow(const PanelParamPtr& param);
  void SequentialOpenWindow(const PanelParamPtr& param);
  // Told by the registry of every window that closes.
  void CloseWindow(const std::string& uiTemplateName, bool onlyRemoveRecord);
  bool ClosePopWindow(PanelMode type);  // those that close by themselves; None: of any mode
  void CloseTopWindow(bool ball);       // the covers, else the pop-ups; both with `ball`

  bool GoBack();  // what a back key does: the last window with a way out takes it; false when there is none

  bool HavingMask() const;
  int OpenedPanelNum(PanelMode type) const;
  bool isMeOpening(const std::string& panelName) const;
  void Clear();

 private:
  // Windows that open one after another.
  struct OpenQueue {
    std::deque<PanelParamPtr> qPanels;
    bool isOpen = false;
  };

  bool RemoveRecord(const std::string& name);
  PanelParamPtr Top()
      const;  // of those that show; one told to open as `None` may have a record and not do so
  void Refresh(const PanelParamPtr& param);
  void OpenNextInLine();

  OpenQueue openQueue;
  std::vector<PanelParamPtr> m_OpenedPanels;
};
