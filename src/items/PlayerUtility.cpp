/*
 * Turns a portrait number into an icon name, and a sent town name into one trimmed line.
 */
#include "items/PlayerUtility.h"

#include "core/StringX.h"
#include "items/ID.h"
#include "platform/base/Text.h"

std::string PlayerUtility::ToPlayerIconStr(int tindex)
{
  const std::string icon = ID::ToHeadIcon(tindex);
  return icon.empty() ? "player_icon_0" : icon;
}

std::string PlayerUtility::ToTownName(const std::string& sent)
{
  std::string name = StringX::WipeQuotationMark(sent);
  // The last entry is two characters, a backslash and an n.
  for (const char* lineBreak : {"\r", "\n", "\\n"}) name = Text::Replace(name, lineBreak, " ");
  return std::string(Text::Trim(name));
}
