/*
 * Holds the handlers that `SessionParts` makes; unregistering ends their listening but keeps them
 * in the list.
 */
#include "core/CSEventHandlersRegister.h"

#include "core/SessionParts.h"

void CSEventHandlersRegister::RegistHandlers()
{
  for (auto& handler : SessionParts::MakeHandlers()) m_ListHandler.push_back(std::move(handler));
}

void CSEventHandlersRegister::UnregisterHandlers()
{
  for (const auto& handler : m_ListHandler) handler->Unregister();
}
