/*
 * Keeps the text id of a label in mConfigId and sets it again whenever the language changes. The
 * label's textModifier is OnCustomModifier, which turns the id into the text and lets tModifier
 * change the result.
 */
#include "ui/parts/UIAutoChangeLanguage.h"

#include "config/TextOf.h"
#include "core/news/GlobalEvent.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

REFLECT(UIAutoChangeLanguage, Component)

void UIAutoChangeLanguage::Awake()
{
  On(GlobalEvent::ChangeLanguage, &UIAutoChangeLanguage::RefreshText, Hears::Always);
  Translate();  // translate at once, so that the id is never visible
}

void UIAutoChangeLanguage::Start()
{
  Translate();
  Messenger::MarkAsPermanent(GlobalEvent::ChangeLanguage);
}

void UIAutoChangeLanguage::Translate()
{
  label = object()->Get<Label>();
  if (!label) return;
  label->SetEnabled(true);
  mConfigId = label->text();
  label->textModifier = {this, &UIAutoChangeLanguage::OnCustomModifier};
  const auto parent = object()->parent();
  // A modifier that is already set wins over the parent's.
  if (!tModifier && parent) tModifier = parent->Get<TextModifier>();
  RefreshText("", {});
}

std::string UIAutoChangeLanguage::OnCustomModifier(const std::string& text)
{
  if (text.empty()) return "";
  const std::string found = TextOf(text);
  // A text that TextOf returns unchanged doesn't replace the remembered id.
  if (found != text) mConfigId = text;
  return tModifier ? tModifier->SpecialModifier(found) : found;
}

void UIAutoChangeLanguage::RefreshText(const std::string&, const Args& param)
{
  // Translate passes no arguments, so only the event can set the user's language.
  if (!param.empty()) UserDataManager::Instance()->SetUserLanguage(Arg<int>(param, 0));
  if (label) label->SetText(mConfigId);
}
