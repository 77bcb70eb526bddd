// Letters: "mail.…".

#include <algorithm>

#include "config/data/player.h"
#include "platform/base/Text.h"
#include "server/net/Answers.h"
#include "server/social/Friends.h"
#include "server/social/Letters.h"
#include "server/social/Neighbourliness.h"

namespace {

// The middle of a level in which little else is new. June has found something then, and sends it.
struct Find {
  int level;
  const char* thing;
};
constexpr Find finds[] = {{5, "720122030001"}, {6, "720122040001"}};

// The level of the last thing that June has found for this player.
struct JunesFinds {
  int level = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(JunesFinds, level)

bool IsHalfway(const GameData& data, const Vo::ModuleProfile& profile)
{
  const auto* now = data.Find(&Module_profile_levelConfig::level, profile.level);
  const auto* next = data.Find(&Module_profile_levelConfig::level, profile.level + 1);
  return now && next && 2 * profile.exp >= now->exp + next->exp;
}

void SendFind(World& world, Town& town)
{
  const Vo::ModuleProfile& profile = *town.state.profile;
  const auto* find = std::ranges::find(finds, profile.level, &Find::level);
  int& last = town.Private<JunesFinds>().level;
  if (find == std::end(finds) || last >= profile.level || !IsHalfway(world.data, profile)) return;
  last = profile.level;
  const std::string text = "letter_find_" + std::to_string(profile.level);
  Letters::Send(world, town.userId(), {.title = text + "_title", .text = text, .things = {{find->thing, 1}}});
}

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
  if (!Letters::HasBox(world, userId)) {
    Letters::Send(world, userId,
                  {.title = "letter_welcome_title",
                   .text = "letter_welcome",
                   .things = {{"720140010001", 5}, {"721111000001", 100}}});
  }
  town.state.unreadMailList = Letters::Unread(world, town, 0);
}};

REGISTER OnDeed([](World& world, Town& town, const Deed& done) {
  if (done.type == MissionConditionType::FinishOrder && !town.isNeighbour()) SendFind(world, town);
});

}  // namespace
