/*
 * Turns the raw fields of a letter into what windows can show. Title and content share one
 * unpacking step, and the other fields go through the helpers for names, icons, dates and
 * entities.
 */
#include "social/MailUnreadX.h"

#include "config/DateText.h"
#include "items/goods/ID.h"
#include "items/town/DataUtility.h"
#include "items/town/PlayerUtility.h"
#include "items/town/SentText.h"
#include "platform/base/Text.h"

namespace {

// The text may have quotation marks around it, and codes instead of line breaks and foreign characters.
std::string Unpacked(std::string text)
{
  // The patterns are a backslash and an n as two characters, the second with a space between them.
  // Quotation marks are then removed everywhere, also inside the text.
  for (const char* lineBreak : {"\\n", "\\ n"}) text = Text::Replace(text, lineBreak, "\n");
  return ID::ParseUnicodeZhString(Text::Replace(text, "\"", ""));
}

}  // namespace

std::string MailUnreadX::Title(const Vo::MailUnread& mail)
{
  // Unpacking comes first, since it creates the line breaks that become spaces here.
  return Text::Replace(Unpacked(mail.title), "\n", " ");
}

std::string MailUnreadX::Content(const Vo::MailUnread& mail)
{
  return Unpacked(mail.content);
}

std::string MailUnreadX::Name(const Vo::MailUnread& mail)
{
  return SentText::Name(mail.name);
}

std::string MailUnreadX::Head(const Vo::MailUnread& mail)
{
  return IsFromGame(mail) ? "player_june" : PlayerUtility::ToPlayerIconStr(mail.icon);
}

std::string MailUnreadX::Date(const Vo::MailUnread& mail)
{
  return DateText::Day(mail.createTime);
}

EntityList MailUnreadX::Things(const Vo::MailUnread& mail)
{
  return DataUtility::ConvertToEntityList(mail.annexList);
}
