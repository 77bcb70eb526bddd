// The guild's gift board: "cocGift.…".

#include "config/data/items.h"
#include "platform/base/Text.h"
#include "server/collection/Collections.h"
#include "server/guild/Gifts.h"
#include "server/guild/GuildNews.h"
#include "server/net/Answers.h"

namespace {

constexpr int medals = 18000001;

// The results of calls, with the numbers that the game expects.
enum Status { Done = 1, InGuild = 2, InNone = 17, MustWait = 20, TooMany = 21, HasEnded = 22 };

Reply Told(int status)
{
  return {{"status", status}};
}

// A member's entry as this reader sees it. Only a player himself learns who gave him something.
std::shared_ptr<Vo::CocMember> Entry(World& world, int reader, const Vo::CocMember& member)
{
  const auto entry = std::make_shared<Vo::CocMember>(member);
  const Vo::FriendInfo card = world.CardFor(reader, member.userId);
  entry->name = card.townName;
  entry->level = card.userLevel;
  entry->userIcon = card.headImgId;
  if (member.userId != reader) return entry;
  for (const auto& [giver, count] : Gifts::For(world, reader).known) {
    entry->donors[giver] = world.CardFor(reader, Text::ToNumber<int>(giver).value_or(0)).townName;
  }
  return entry;
}

Reply GetBoard(const Call& call)
{
  const int userId = call.town.userId();
  Guild* const guild = Guilds(call.world).Of(userId);
  if (!guild) return Told(InNone);
  WaitingGifts& waiting = Gifts::For(call.world, userId);
  for (const auto& [giver, count] : waiting.fresh) waiting.known[giver] += count;
  waiting.fresh.clear();
  Vo::MapOf<Vo::CocMember> board;
  for (const auto& [key, member] : guild->members) {
    Gifts::Update(call.world, *member);
    board[key] = Entry(call.world, userId, *member);
  }
  return {{"status", int(InGuild)}, {"cocMemberList", board}};
}

// The next request must wait until the player has taken his gifts, because they are all of the same kind.
Reply Ask(const Call& call)
{
  const auto& item = call.Item(1);
  if (!item.donation || item.unlockLv > call.town.state.profile->level) throw Refused{};
  Collections::Need(call, item.itemDefId);
  Vo::CocMember* const member = Guilds(call.world).Member(call.town.userId());
  if (!member) return Told(InNone);
  Gifts::Update(call.world, *member);
  if (member->cdType != Gifts::Idle || member->giftNum > 0) return Told(MustWait);
  Gifts::Ask(call.world, *member, item.itemDefId);
  return Told(Done);
}

Reply Give(const Call& call)
{
  const int userId = call.town.userId(), other = call.Number(1), count = call.Count(2);
  if (other == userId) throw Refused{};
  Guilds guilds(call.world);
  Guild* const guild = guilds.Of(userId);
  if (!guild) return Told(InNone);
  if (!guild->isMember(other)) return Told(HasEnded);
  Vo::CocMember& asker = *guilds.Member(other);
  Gifts::Update(call.world, asker);
  if (asker.cdType != Gifts::Asking) return Told(HasEnded);
  if (count > asker.askNum) return Told(TooMany);
  Collections::Need(call, asker.giftItemId);
  call.town.Take(asker.giftItemId, count);
  const auto* item = call.data().Find(&Module_item_defConfig::itemDefId, asker.giftItemId);
  call.town.Add(medals, item->cocMoney * count);
  Gifts::Give(call.world, userId, asker, count);
  guilds.Member(userId)->giftSumNum += count;
  GuildNews::Tell(call.world, userId, "gift");
  return Told(Done);
}

Reply Take(const Call& call)
{
  Vo::CocMember* const member = Guilds(call.world).Member(call.town.userId());
  if (!member) return Told(InNone);
  WaitingGifts& waiting = Gifts::For(call.world, member->userId);
  waiting.known.clear();
  const int left = waiting.count();
  if (member->giftNum > left) call.town.Add(member->giftItemId, member->giftNum - left);
  member->giftNum = left;
  return Told(Done);
}

Reply News(const Call& call)
{
  const auto* waiting = call.world.FindShared<WaitingGifts>(std::to_string(call.town.userId()));
  return {{"cocGiftBubbleState", waiting && !waiting->fresh.empty() ? 1 : 0}};
}

const Answers answers{{"cocGift.getIntegratedInfoList", GetBoard},
                      {"cocGift.ask", Ask},
                      {"cocGift.gift", Give},
                      {"cocGift.receive", Take}};
const AnswerPart news{"game.bubble", News};

}  // namespace
