#include "items/town/SentText.h"

#include "core/grid/StringX.h"
#include "platform/base/Text.h"

std::string SentText::Name(const std::string& sent)
{
  std::string name = StringX::WipeQuotationMark(sent);
  for (const char* lineBreak : {"\r", "\n", "\\n"}) name = Text::Replace(name, lineBreak, " ");
  return std::string(Text::Trim(name));
}

// A bracket that is followed by another one doesn't begin a mark. The two marks between them do nothing.
std::string SentText::Quote(const std::string& words)
{
  return Text::Replace(words, "[", "[[b][/b]");
}
