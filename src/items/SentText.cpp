/*
 * Strips quotation marks, turns line breaks into spaces, and trims last because those spaces may
 * stand at the ends.
 */
#include "items/SentText.h"

#include "core/StringX.h"
#include "platform/base/Text.h"

std::string SentText::Name(const std::string& sent)
{
  std::string name = StringX::WipeQuotationMark(sent);
  for (const char* lineBreak : {"\r", "\n", "\\n"}) name = Text::Replace(name, lineBreak, " ");
  return std::string(Text::Trim(name));
}
