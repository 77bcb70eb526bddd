/*
 * Collects how a window is to open and hands itself to `OpenPanelManager`. The constructor fills
 * in the window's habits from a table, setters may change them, and `Open` or `SequentialOpen`
 * stores the arguments and passes the object on.
 */
#include "engine/windows/PanelParam.h"

#include <algorithm>
#include <iterator>
#include <string_view>

#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(PanelParam, panelName, openParam, openMode, panelDepth, bNeedUIMask, bCloseAutoByClickMap,
               isMainPanel, IsBackgroundClickToClose, DontOpenWhenOpened, SetPanelMode,
               SetIsBackgroundClickToClose, Open, SequentialOpen)

namespace {

// How the window opens unless a caller changes it.
struct Habits {
  std::string_view window;
  PanelMode mode;
  bool needsMask, closesAlone;
};
constexpr bool yes = true, no = false;
// Each `WINDOW` line of the included list becomes one entry, with the name turned into text. The
// last value, `ahead`, isn't used here.
constexpr Habits known[] = {
#define WINDOW(name, mode, mask, closes, ahead) {#name, PanelMode::mode, mask, closes},
#include "engine/windows/windows.def"
#undef WINDOW
};

}  // namespace

// `isMainPanel` is compared with the member, as `name` has been moved from by then. This relies on
// `panelName` being declared first.
PanelParam::PanelParam(std::string name)
    : panelName(std::move(name)), isMainPanel(panelName == WindowName::GameMainUI)
{
  if (isMainPanel) panelDepth = PanelDepth::Main_UI;
  // A window that isn't in the table keeps the defaults from the class.
  const auto* habits = std::ranges::find(known, panelName, &Habits::window);
  if (habits != std::end(known)) Take(habits->mode, habits->needsMask, habits->closesAlone);
}

void PanelParam::Take(PanelMode mode, bool needUIMask, bool bCloseAuto)
{
  openMode = mode;
  // The main screen stays at -15 in each mode, and `None` leaves the depth as it was.
  if (mode == PanelMode::PopUp && !isMainPanel) panelDepth = PanelDepth::Popup_UI;
  if (mode == PanelMode::Cover && !isMainPanel) panelDepth = PanelDepth::Cover_UI;
  bNeedUIMask = needUIMask;
  bCloseAutoByClickMap = bCloseAuto;
}

PanelParamPtr PanelParam::SetPanelMode(PanelMode mode, bool needUIMask, bool bCloseAuto)
{
  Take(mode, needUIMask, bCloseAuto);
  // The object must belong to a `shared_ptr`, or this throws `std::bad_weak_ptr`.
  return shared_from_this();
}

PanelParamPtr PanelParam::SetIsBackgroundClickToClose(bool flag)
{
  IsBackgroundClickToClose = flag;
  return shared_from_this();
}

void PanelParam::Open(const Args& args)
{
  openParam = args;
  OpenPanelManager::Instance()->OpenWindow(shared_from_this());
}

void PanelParam::SequentialOpen(const Args& args)
{
  openParam = args;
  OpenPanelManager::Instance()->SequentialOpenWindow(shared_from_this());
}
