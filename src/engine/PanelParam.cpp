/*
 * Collects the settings of one window opening, then hands itself to OpenPanelManager, at once or
 * in line. The setters answer the same object for chaining, so it must be owned by a shared_ptr.
 */
#include "engine/PanelParam.h"

#include "engine/OpenPanelManager.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(PanelParam, panelName, openParam, openMode, panelDepth, bNeedUIMask, bCloseAutoByClickMap,
               isMainPanel, IsBackgroundClickToClose, DontOpenWhenOpened, SetPanelMode,
               SetIsBackgroundClickToClose, Open, SequentialOpen)

PanelParam::PanelParam(std::string name) : panelName(std::move(name)), isMainPanel(panelName == "GameMainUI")
{
  if (!isMainPanel) return;
  panelDepth = PanelDepth::Main_UI;
  bCloseAutoByClickMap = false;
}

PanelParamPtr PanelParam::SetPanelMode(PanelMode mode, bool needUIMask, bool bCloseAuto)
{
  openMode = mode;
  // The main panel stays at -15 even as a cover; another window rises from 0 to 20.
  if (mode == PanelMode::Cover && !isMainPanel) panelDepth = PanelDepth::Cover_UI;
  bNeedUIMask = needUIMask;
  bCloseAutoByClickMap = bCloseAuto;
  return shared_from_this();
}

PanelParamPtr PanelParam::SetIsBackgroundClickToClose(bool flag)
{
  IsBackgroundClickToClose = flag;
  return shared_from_this();
}

void PanelParam::Open(const Args& args)
{
  // Stored first, as the manager receives only this object; arguments of an earlier opening are
  // replaced.
  openParam = args;
  OpenPanelManager::Instance()->OpenWindow(shared_from_this());
}

void PanelParam::SequentialOpen(const Args& args)
{
  openParam = args;
  OpenPanelManager::Instance()->SequentialOpenWindow(shared_from_this());
}
