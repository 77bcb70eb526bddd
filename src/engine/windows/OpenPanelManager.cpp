/*
 * Opens, stacks and closes windows through `UIModule`. `OpenWindow` ties the parameters to the
 * window's state, records them and then acts by mode. When a window closes, `CloseWindow` drops
 * its record, lets the pop-ups and the queue go on, and may refresh the window that is now on top.
 * Which windows are open is read from the states in `UIModule`, but their order comes from the
 * records here, so `Top` needs both.
 */
#include "engine/windows/OpenPanelManager.h"

#include <algorithm>

#include "engine/messages/DialogMask.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIBasePanel.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "platform/input/Collider.h"
#include "platform/widgets/Ui.h"

using KelEngine::UI::UIModule;

namespace {

// Goes through the states in `UIModule`, not the records. So it also finds windows that were
// opened without this class, and those that will be shown once they are loaded.
template <class Call>
void ForOpenWindows(Call call)
{
  for (const auto& [name, state] : UIModule::Instance()->Windows()) {
    if (state->isOpening()) call(*state);
  }
}

}  // namespace

void OpenPanelManager::OpenWindow(const PanelParamPtr& param)
{
  if (!param) return;
  UIModule* windows = UIModule::Instance();
  const std::string name = param->panelName;
  const Args args = param->openParam;
  const auto state = windows->GetLoadState(name);
  const auto before = std::exchange(state->PanelParams, param);
  // Counted before the window opens, so a new one doesn't count itself. With two covers open, a
  // third gets the depth 20 + 5 * 2 = 30.
  const int ofSameMode = OpenedPanelNum(param->openMode);
  const bool isOpen = isMeOpening(name);
  // `__OpenWindowForRefresh` sets this in a recorded object, so a real opening must reset it.
  param->DontOpenWhenOpened = false;
  __AddOpenPanel(param);
  if (isOpen) {
    // New parameters start at the mode's base depth. Without this, a cover at 30 that is opened
    // again would fall to 20, behind another one at 25.
    if (before && before->openMode == param->openMode) param->panelDepth = before->panelDepth;
    windows->OnOpen(state, args);
  } else if (param->openMode == PanelMode::Cover) {
    param->panelDepth += PanelDepth::Interval * ofSameMode;
    windows->OnOpen(state, args);
  } else if (param->openMode == PanelMode::PopUp) {
    // The new window isn't open yet, so it can't be among those that close here.
    ClosePopWindow(PanelMode::None);
    windows->OnOpen(state, args);
  }
  if (name != "ManipulateUI" && windows->IsOpen("ManipulateUI")) windows->CloseWindow("ManipulateUI");
}

void OpenPanelManager::SequentialOpenWindow(const PanelParamPtr& param)
{
  openQueue.AddPanel(param);
}

void OpenPanelManager::OpenQueue::AddPanel(const PanelParamPtr& data)
{
  if (isOpen) return qPanels.push_back(data);
  isOpen = true;  // set first, as the window may close at once
  OpenPanelManager::Instance()->OpenWindow(data);
}

void OpenPanelManager::OpenQueue::OnClose()
{
  if (qPanels.empty()) {
    isOpen = false;
    return;
  }
  // `isOpen` stays true, as the next window takes the place of the last one. Windows added
  // meanwhile still have to wait.
  const auto next = qPanels.front();
  qPanels.pop_front();
  OpenPanelManager::Instance()->OpenWindow(next);
}

void OpenPanelManager::CloseWindow(const std::string& name, bool onlyRemoveRecord)
{
  // Removed first, so that `Top` below can't return the window that is closing.
  const bool hadRecord = __RemoveOpenPanel(name);
  if (onlyRemoveRecord) return;
  // Noted before the next two calls, as both may open another window.
  const auto below = Top();
  PopupProxy::Instance()->CloseWindow(name);
  openQueue.OnClose();
  // Give the mask to the next window below, unless a new one has opened on top meanwhile.
  const auto top = Top();
  if (hadRecord && top && (!below || below == top) && !top->isMainPanel) __OpenWindowForRefresh(top);
}

PanelParamPtr OpenPanelManager::Top() const
{
  // Goes from the newest record down. The index is tested before it is lowered, so the loop also
  // ends properly for an empty list, though the type is unsigned.
  for (size_t i = m_OpenedPanels.size(); i-- > 0;) {
    if (isMeOpening(m_OpenedPanels[i]->panelName)) return m_OpenedPanels[i];
  }
  return nullptr;
}

void OpenPanelManager::__OpenWindowForRefresh(const PanelParamPtr& param)
{
  const auto state = UIModule::Instance()->GetLoadState(param->panelName);
  state->PanelParams = param;
  // The window is already shown and gets its old arguments again, so this tells it that it only
  // comes back to the top.
  param->DontOpenWhenOpened = true;
  UIModule::Instance()->OnOpen(state, param->openParam);
}

bool OpenPanelManager::ClosePopWindow(PanelMode type)
{
  // Names are gathered first and closed afterwards, since closing a window can open the next one
  // of the queue while the states are still being read.
  std::vector<std::string> closing;
  ForOpenWindows([&](const auto& state) {
    const auto& param = state.PanelParams;
    const bool closesAlone = !param || param->bCloseAutoByClickMap;
    // A window without parameters has no known mode, so it matches only when all modes are asked
    // for.
    const bool isOfType = type == PanelMode::None || (param && param->openMode == type);
    if (closesAlone && isOfType) closing.push_back(state.TemplateName);
  });
  for (const std::string& name : closing) {
    UIModule::Instance()->CloseWindow(name);
    __RemoveOpenPanel(name);
  }
  return !closing.empty();
}

void OpenPanelManager::CloseTopWindow(bool ball)
{
  const bool hadCover = ClosePopWindow(PanelMode::Cover);
  if (ball || !hadCover) ClosePopWindow(PanelMode::PopUp);
}

bool OpenPanelManager::GoBack()
{
  const auto top = Top();
  if (!top || top->isMainPanel || top->panelName == WindowName::SLoginPanel()) return false;
  const auto window = UIModule::Instance()->GetUIBase(top->panelName);
  const auto panel = window ? window->object()->Get<UIBasePanel>() : Ref<UIBasePanel>();
  if (!panel) return false;
  // Dialogs inside the window go before the window itself, one for each call.
  const auto dialogs = window->object()->GetInChildren<DialogMask>(false);
  if (!dialogs.empty()) {
    dialogs.back()->Leave();
    return true;
  }
  // A click on the window's own button also runs the button's other listeners. Buttons without an
  // active collider are passed over, as the player couldn't tap them either.
  for (const auto& button : panel->CloseListeners) {
    const auto collider = button ? button->object()->Get<Collider>() : Ref<Collider>();
    if (!collider || !collider->isOn()) continue;
    Ui::Click(button->object());
    return true;
  }
  const bool waitsForAnswer = top->bNeedUIMask && !top->bCloseAutoByClickMap;
  // The player has to choose something in such a window, so the back key doesn't dismiss it.
  if (waitsForAnswer) return false;
  panel->Leave();
  return true;
}

bool OpenPanelManager::HavingMask() const
{
  bool hasMask = false;
  ForOpenWindows([&](const auto& state) { hasMask |= Counts(state) && state.PanelParams->bNeedUIMask; });
  return hasMask;
}

int OpenPanelManager::OpenedPanelNum(PanelMode type) const
{
  int count = 0;
  ForOpenWindows([&](const auto& state) {
    if (Counts(state) && state.PanelParams->openMode == type) count++;
  });
  return count;
}

bool OpenPanelManager::HasOpenWindow(const std::string& except) const
{
  bool hasWindow = false;
  ForOpenWindows([&](const auto& state) {
    hasWindow |=
        Counts(state) && state.PanelParams->openMode != PanelMode::None && state.TemplateName != except;
  });
  return hasWindow;
}

bool OpenPanelManager::isMeOpening(const std::string& panelName) const
{
  bool isOpen = false;
  ForOpenWindows([&](const auto& state) { isOpen |= state.TemplateName == panelName; });
  return isOpen;
}

bool OpenPanelManager::isIngoringPanel(const KelEngine::UI::CUILoadState& state) const
{
  return !state.PanelParams || state.PanelParams->isMainPanel;
}

bool OpenPanelManager::Counts(const KelEngine::UI::CUILoadState& state) const
{
  return state.PanelParams && !isIngoringPanel(state);
}

bool OpenPanelManager::IsCovered(const std::string& panelName) const
{
  const auto top = Top();
  return top && top->openMode == PanelMode::Cover && !top->isMainPanel && top->panelName != panelName;
}

void OpenPanelManager::__AddOpenPanel(const PanelParamPtr& param)
{
  // An older record of the same name goes first. So each name is listed once at most, and a window
  // that is opened again moves to the top.
  __RemoveOpenPanel(param->panelName);
  // The main screen always lies below the other windows, even if one of them was opened earlier.
  m_OpenedPanels.insert(param->isMainPanel ? m_OpenedPanels.begin() : m_OpenedPanels.end(), param);
}

bool OpenPanelManager::__RemoveOpenPanel(const std::string& name)
{
  return std::erase_if(m_OpenedPanels, [&](const auto& param) { return param->panelName == name; }) > 0;
}

void OpenPanelManager::Clear()
{
  // This also resets `isOpen`. If it stayed true, the next window would be queued behind one that
  // may never report its closing.
  openQueue = {};
  m_OpenedPanels.clear();
}
