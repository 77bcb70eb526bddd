/*
 * Works through a list of waiting pop-ups by priority. `StartPopUp` opens the first one,
 * `CloseWindow` removes it and starts the next, and an empty list leads to the callback.
 */
#include "engine/windows/PopupProxy.h"

#include <algorithm>

#include "core/news/Messenger.h"
#include "engine/windows/UIModule.h"
#include "platform/scene/Guard.h"

void PopupProxy::AddPopUpPanel(const std::string& panelName, PopupPriority priority, Args param)
{
  // A second entry under the same name replaces the first.
  needPopPanels[panelName] = {"", std::move(param), priority};
}

void PopupProxy::AddPopUpEvent(const std::string& panelName, const std::string& eventName,
                               PopupPriority priority, Args param)
{
  needPopPanels[panelName] = {eventName, std::move(param), priority};
}

void PopupProxy::StartPopUp(const Delegate<void()>& finished)
{
  using KelEngine::UI::UIModule;
  onFinished = finished;
  if (needPopPanels.empty()) {
    IsPopupStart = false;
    // Emptied before the call, so it runs once, and the callback can start a new series with its
    // own.
    const Delegate<void()> finish = std::exchange(onFinished, {});
    Guard(finish, finish);
    return;
  }
  const auto first =
      std::min_element(needPopPanels.begin(), needPopPanels.end(),
                       [](const auto& a, const auto& b) { return a.second.priority < b.second.priority; });
  // Copied, as the window may leave the list while it opens.
  const auto [name, info] = *first;
  // A repeated start while this window is shown only replaces the callback.
  if (name == m_CurPanelname && UIModule::Instance()->IsOpen(name)) return;
  m_CurPanelname = name;
  m_CurPanelPriority = info.priority;
  if (info.PopEventName.empty()) {
    const auto window = UIModule::Instance()->GetWindow(name);
    window->SetPanelMode(PanelMode::PopUp, true, window->bCloseAutoByClickMap)->Open(info.PopParm);
  } else if (!Messenger::HasListener(info.PopEventName) ||
             !Messenger::Tell(info.PopEventName, info.PopParm)) {
    return CloseWindow(name);  // the window can't tell, and others are waiting
  }
  // When opening failed, the next window may have been opened already.
  if (m_CurPanelname == name) IsPopupStart = UIModule::Instance()->IsOpen(name);
}

void PopupProxy::CloseWindow(const std::string& windowName)
{
  // `OpenPanelManager` also reports windows that never waited here; they must not start anything.
  if (!needPopPanels.erase(windowName)) return;
  if (needPopPanels.empty()) IsPopupStart = false;
  // Passed as a copy, because `StartPopUp` assigns its argument to `onFinished` and later empties
  // that.
  StartPopUp(Delegate<void()>(onFinished));
}

void PopupProxy::NewOrClear()
{
  needPopPanels.clear();
  m_CurPanelname.clear();
  IsPopupStart = false;
}
