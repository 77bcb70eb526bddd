/*
 * Builds the handlers from the session parts and lets scripts find one by its class.
 */
#include "core/news/CSEventHandlersRegister.h"

#include "core/news/SessionParts.h"
#include "platform/lua/LuaMembers.h"
#include "platform/lua/ScriptClass.h"

void CSEventHandlersRegister::RegistHandlers()
{
  // The old handlers are destroyed only after the new ones are made; until then both would hear an
  // event.
  UnregisterHandlers();
  m_ListHandler = SessionParts::MakeHandlers();
  ScriptClass::findObject = [](const ScriptClass& type) -> Value {
    for (const auto& handler : Instance()->m_ListHandler) {
      const Value object = ScriptClass::Resolve(handler.get());
      if (LuaMembers(object).As(type)) return object;
    }
    return {};
  };
}

void CSEventHandlersRegister::UnregisterHandlers()
{
  for (const auto& handler : m_ListHandler) handler->Unregister();
}
