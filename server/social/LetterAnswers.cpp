// Letters: "mail.…".

#include "platform/base/Text.h"
#include "server/net/Answers.h"
#include "server/social/Friends.h"
#include "server/social/Letters.h"
#include "server/social/Neighbourliness.h"

namespace {

Reply GetUnread(const Call& call)
{
  return {{"unreadMailList", Letters::Unread(call.world, call.town, call.Number(1))}};
}

Reply GetRead(const Call& call)
{
  return {{"readMailList", Letters::Read(call.world, call.town, call.Number(1))}};
}

Reply TakeOut(const Call& call)
{
  // Open throws for a letter that isn't unread, before Stow runs, so asking twice for the same
  // letter gives its things only once.
  call.town.Stow(Letters::Open(call.world, call.town.userId(), call.Number(1)));
  return {};
}

Reply ThrowAway(const Call& call)
{
  Letters::ThrowAway(call.world, call.town.userId(), call.Numbers(1));
  return {};
}

void CheckLength(const std::string& text, int longest)
{
  // Spaces alone count as empty. The limit is in bytes and includes spaces at the ends, so é takes
  // two of them in UTF-8.
  if (Text::Trim(text).empty() || static_cast<int>(text.size()) > longest) throw Refused{};
}

// A player can write only to friends.
Reply Send(const Call& call)
{
  const int sender = call.town.userId(), reader = call.Number(1);
  const std::string title = call.Text(2), text = call.Text(3);
  CheckLength(title, call.data().constants().mailTitleBit);
  CheckLength(text, call.data().constants().mailBit);
  if (!Friends(call.world, sender).IsFriend(reader)) throw Refused{};
  Letters::Send(call.world, reader, {.title = title, .text = text, .sender = sender});
  // Has an effect only when the reader is a neighbour, who may then plan a letter back.
  Neighbourliness::WriteTo(call.world, reader, sender);
  return {};
}

REGISTER Answers{{"mail.getUnreadList", GetUnread},
                 {"mail.getReadList", GetRead},
                 {"mail.receiveAnnex", TakeOut},
                 {"mail.delete", ThrowAway},
                 {"mail.send", Send}};

REGISTER AnswerPart{
    "game.bubble", [](const Call& call) {
      return Reply{{"mailBubbleState", Letters::HasNews(call.world, call.town.userId()) ? 1 : 0}};
    }};

REGISTER OnArrival{[](World& world, Town& town) {
  if (town.isNeighbour()) return;
  const int userId = town.userId();
  // Must be asked before Unread, which makes the box if there is none. Sending makes it too, so
  // the welcome comes once.
  if (!Letters::HasBox(world, userId)) {
    Letters::Send(world, userId,
                  {.title = "letter_welcome_title",
                   .text = "letter_welcome",
                   .things = {{"720140010001", 5}, {"721111000001", 100}}});
  }
  // Comes after the welcome letter, so that this page can contain it. Fetching also clears the
  // news mark if the newest letter is on the page.
  town.state.unreadMailList = Letters::Unread(world, town, 0);
}};

}  // namespace
