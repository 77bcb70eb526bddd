/*
 * Remembers each name it registers with `Messenger`, so that all can be taken back later.
 */
#include "core/BaseCSEventHandler.h"

#include "core/Messenger.h"

void BaseCSEventHandler::RegistEvent(EventNameList type)
{
  for (const std::string* name : type()) RegistEvent(*name);
}

void BaseCSEventHandler::RegistEvent(const std::string& name)
{
  m_ListEventTypes.push_back(name);
  Messenger::AddListener(name, {this, &BaseCSEventHandler::handler});
}

void BaseCSEventHandler::Unregister()
{
  // Empties the list first, so a second call, such as the destructor's, finds nothing to remove.
  for (const std::string& name : std::exchange(m_ListEventTypes, {})) {
    if (Messenger::HasListener(name)) Messenger::RemoveListener(name, {this, &BaseCSEventHandler::handler});
  }
}
