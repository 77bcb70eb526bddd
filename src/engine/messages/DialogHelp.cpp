#include "engine/messages/DialogHelp.h"

#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"

REFLECT(DialogHelp, Component, content, btnClose)

void DialogHelp::Show(const std::string& text)
{
  object()->SetActive(true);
  content->SetText(text);
  if (!btnClose) return;
  EventListener::Get(*btnClose)->onClick =
      Delegate<void(Object*)>(this, [this](Object*) { object()->SetActive(false); });
}
