/*
 * Shortens a text by whole characters until the label's letters reach a size of 16 or one
 * character is left.
 */
#include "ui/parts/CutText.h"

#include "platform/base/Text.h"

void CutText::Set(const Ref<Label>& label, const std::string& text)
{
  constexpr float smallest = 16;
  label->SetText(text);
  std::u32string characters = Text::Characters(text);
  while (label->letterSize() < smallest && characters.size() > 1) {
    characters.pop_back();
    label->SetText(std::string(Text::Trim(Text::FromCharacters(characters))) + "…");
  }
}
