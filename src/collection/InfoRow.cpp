/*
 * Looks up a title and a text by their ids and sizes the row from the measured text, which
 * therefore has to be set first.
 */
#include "collection/InfoRow.h"

#include "config/TextOf.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

REFLECT(InfoRow, Component, TypeTxt, Content, InfoItem, margin)

void InfoRow::Set(const std::string& title, const std::string& words)
{
  TypeTxt->SetText(TextOf(title));
  Content->SetText(TextOf(words));
  // The cast drops the fraction before the margin is added: a text 40.7 high with a margin of 10
  // gives 50.
  InfoItem->height = static_cast<int>(Content->textSize().y) + margin;
  // The title stands above the text.
  if (const auto row = object()->Get<Widget>()) row->height = TypeTxt->height + InfoItem->height;
}
