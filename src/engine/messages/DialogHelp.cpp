/*
 * Shows a text and makes the button and the area around it hide the box again; each call replaces
 * the handlers of the last one.
 */
#include "engine/messages/DialogHelp.h"

#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"

REFLECT(DialogHelp, Component, content, btnClose, Mask)

void DialogHelp::Show(const std::string& text)
{
  object()->SetActive(true);
  content->SetText(text);
  for (const auto& closes : {btnClose, Mask}) {
    if (closes)
      EventListener::Get(*closes)->onClick =
          Delegate<void(Object*)>(this, [this](Object*) { object()->SetActive(false); });
  }
}
