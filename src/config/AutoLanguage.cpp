/*
 * Sets a label's text from languageKey, either at each OnEnable or once at Start; the flag makes
 * the two exclude each other.
 */
#include "config/AutoLanguage.h"

#include "config/TextOf.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"

REFLECT(AutoLanguage, Component, isEnableTrigger, languageKey)

void AutoLanguage::OnEnable()
{
  if (isEnableTrigger) ShowText();
}

void AutoLanguage::Start()
{
  if (!isEnableTrigger) ShowText();
}

void AutoLanguage::ShowText()
{
  // The object must have a Label.
  object()->Get<Label>()->SetText(std::string(Text::Trim(TextOf(languageKey))));
}
