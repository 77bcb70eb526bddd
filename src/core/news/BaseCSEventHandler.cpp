/*
 * Joins one handler object to the messenger for its event names. `On` stores the method and joins
 * once per name; `handler` finds the method again when the name is announced.
 */
#include "core/news/BaseCSEventHandler.h"

#include <algorithm>

#include "core/news/Messenger.h"

void BaseCSEventHandler::RegistEvent(EventNameList type)
{
  for (const std::string* name : type()) RegistEvent(*name);
}

void BaseCSEventHandler::RegistEvent(const std::string& name)
{
  m_ListEventTypes.push_back(name);
  Messenger::AddListener(name, {this, &BaseCSEventHandler::handler});
}

void BaseCSEventHandler::On(const std::string& event, const Delegate<void(const Args&)>& method)
{
  methods_[event] = method;
  if (std::ranges::find(m_ListEventTypes, event) == m_ListEventTypes.end()) RegistEvent(event);
}

void BaseCSEventHandler::handler(const std::string& eventType, const Args& param)
{
  const auto found = methods_.find(eventType);
  if (found != methods_.end()) found->second(param);
}

void BaseCSEventHandler::Unregister()
{
  // The list is emptied first, so a second call, as from the destructor, does nothing.
  for (const std::string& name : std::exchange(m_ListEventTypes, {})) {
    // `RemoveListener` throws for an unknown name, which `Messenger::Cleanup` can leave behind.
    if (Messenger::HasListener(name)) Messenger::RemoveListener(name, {this, &BaseCSEventHandler::handler});
  }
}
