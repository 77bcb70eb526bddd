#pragma once

#include <memory>
#include <string>

#include "platform/base/Enum.h"
#include "platform/base/Reflected.h"
#include "platform/base/Value.h"

// How a window opens. None: it is only refreshed if it is open already. PopUp: it closes other windows that
// may close automatically. Cover: it lies over the others.
ENUM(PanelMode, None, PopUp, Cover)

// Depths of the windows' panels. Higher ones are drawn later.
struct PanelDepth {
  static constexpr int Main_UI = -15;
  static constexpr int Popup_UI = 0;
  static constexpr int Cover_UI = 20;
  static constexpr int Interval = 5;  // between covers that lie on each other
};

// All parameters of opening a window. `GetWindow` makes a new object for each opening:
//   UIModule::Instance()->GetWindow(WindowName::OrderPanel)->Open({boardId});
// The window opens as its line in "engine/windows.def" says. Call `SetPanelMode` to open it in another way.
class PanelParam : public std::enable_shared_from_this<PanelParam> {
 public:
  REFLECTED_RECORD
  explicit PanelParam(std::string name);

  std::string panelName;
  Args openParam;
  PanelMode openMode = PanelMode::PopUp;
  int panelDepth = PanelDepth::Popup_UI;
  bool bNeedUIMask = true;           // whether the dark mask lies behind it
  bool bCloseAutoByClickMap = true;  // whether it closes when another pop-up opens or the map is tapped
  bool isMainPanel = false;
  bool IsBackgroundClickToClose = true;
  bool DontOpenWhenOpened = false;  // if it is open already, it is only brought to the top

  std::shared_ptr<PanelParam> SetPanelMode(PanelMode mode, bool needUIMask = true, bool bCloseAuto = true);
  std::shared_ptr<PanelParam> SetIsBackgroundClickToClose(bool flag);
  void Open(const Args& args = {});
  void SequentialOpen(const Args& args = {});  // opens it when the windows before it in the queue have closed

 private:
  void Take(PanelMode mode, bool needUIMask, bool bCloseAuto);
};
using PanelParamPtr = std::shared_ptr<PanelParam>;
