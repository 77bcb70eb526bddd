#pragma once

#include <memory>
#include <string>

#include "platform/base/Enum.h"
#include "platform/base/Reflected.h"
#include "platform/base/Value.h"

// How a window opens. None: only one that is open already is shown anew. PopUp: it closes those that close by
// themselves. Cover: it lies over the others.
ENUM(PanelMode, None, PopUp, Cover)

// Depths of the windows' panels.
struct PanelDepth {
  static constexpr int Main_UI = -15;
  static constexpr int Popup_UI = 0;
  static constexpr int Cover_UI = 20;
  static constexpr int Interval = 5;  // between stacked covers
};

// Everything about one opening of a window. Features take a fresh one from the registry and go on from there:
//   UIModule::Instance()->GetWindow(WindowName::OrderPanel)->Open({boardId});
// It opens as its line in "engine/windows.def" says; `SetPanelMode` is for a caller who wants it otherwise.
class PanelParam : public std::enable_shared_from_this<PanelParam> {
 public:
  REFLECTED_RECORD
  explicit PanelParam(std::string name);

  std::string panelName;
  Args openParam;
  PanelMode openMode = PanelMode::PopUp;
  int panelDepth = PanelDepth::Popup_UI;
  bool bNeedUIMask = true;           // the dark mask lies behind it
  bool bCloseAutoByClickMap = true;  // it closes when something else takes over
  bool isMainPanel = false;
  bool IsBackgroundClickToClose = true;
  bool DontOpenWhenOpened = false;  // it is only brought back on top

  std::shared_ptr<PanelParam> SetPanelMode(PanelMode mode, bool needUIMask = true, bool bCloseAuto = true);
  std::shared_ptr<PanelParam> SetIsBackgroundClickToClose(bool flag);
  void Open(const Args& args = {});
  void SequentialOpen(const Args& args = {});  // once those before it in the line have closed

 private:
  void Take(PanelMode mode, bool needUIMask, bool bCloseAuto);
};
using PanelParamPtr = std::shared_ptr<PanelParam>;
