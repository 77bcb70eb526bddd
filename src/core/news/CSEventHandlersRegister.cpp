#include "core/news/CSEventHandlersRegister.h"

#include "core/news/SessionParts.h"

void CSEventHandlersRegister::RegistHandlers()
{
  UnregisterHandlers();
  m_ListHandler = SessionParts::MakeHandlers();
}

void CSEventHandlersRegister::UnregisterHandlers()
{
  for (const auto& handler : m_ListHandler) handler->Unregister();
}
