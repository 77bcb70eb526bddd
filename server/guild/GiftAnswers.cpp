// The guild's gift board: "cocGift.…".

#include "config/data/items.h"
#include "server/collection/Collections.h"
#include "server/guild/Gifts.h"
#include "server/guild/GuildNews.h"
#include "server/guild/GuildStatus.h"
#include "server/net/Answers.h"

namespace {

using namespace GuildStatus;

constexpr int medals = 18000001;

// Only the player who got something learns who gave it.
Reply GetBoard(const Call& call)
{
  const int userId = call.town.userId();
  Guilds guilds(call.world);
  Guild* const guild = guilds.Of(userId);
  if (!guild) return {{"status", InNone}};
  guilds.Refresh(*guild, userId);
  // A phase changes only when `Gifts::Update` is called, so each member is brought up to date
  // first. Otherwise the board would still show requests whose time is over.
  for (const auto& [key, member] : guild->members) Gifts::Update(call.world, *member);
  WaitingGifts& waiting = Gifts::For(call.world, userId);
  // From this reply on the player's game knows these gifts, and `TakeGift` may hand them out. The
  // counts are added, because gifts seen earlier may still wait: 2 known and 3 fresh pieces from
  // one giver become 5 known ones.
  for (const auto& [giver, count] : waiting.fresh) waiting.known[giver] += count;
  waiting.fresh.clear();
  // A copy, made after the updates above. `donors` goes into this reply alone and never into the
  // entry that the other members are shown.
  const auto mine = std::make_shared<Vo::CocMember>(*guilds.Member(userId));
  for (const auto& [giver, count] : waiting.known)
    mine->donors[giver] = call.world.CardFor(userId, std::stoi(giver)).townName;
  Vo::MapOf<Vo::CocMember> board = guild->members;
  board[userId] = mine;
  return {{"status", InGuild}, {"cocMemberList", board}};
}

// The next request must wait until the player has taken the gifts, because they are all of the same kind.
Reply AskForGift(const Call& call)
{
  const auto& item = call.Item(1);
  if (!item.donation || item.unlockLv > call.town.state.profile->level) throw Refused{};
  Collections::Need(call, item.itemDefId);
  Vo::CocMember* const member = Guilds(call.world).Member(call.town.userId());
  if (!member) return {{"status", InNone}};
  // Without this a rest that is over would still be `Resting`, and the member would be told to
  // wait.
  Gifts::Update(call.world, *member);
  if (member->cdType != Gifts::Idle || member->giftNum > 0) return {{"status", MustWait}};
  Gifts::Ask(call.world, *member, item.itemDefId);
  return {{"status", Done}};
}

// Everything that can end the call with a status is tested before anything is taken from the
// giver's town. The giver is paid in medals by the piece: with a `cocMoney` of 2, a gift of 3
// pieces earns 6.
Reply Give(const Call& call)
{
  const int userId = call.town.userId(), other = call.Number(1), count = call.Count(2);
  if (other == userId) throw Refused{};
  Guilds guilds(call.world);
  Guild* const guild = guilds.Of(userId);
  if (!guild) return {{"status", InNone}};
  if (!guild->isMember(other)) return {{"status", HasEnded}};
  Vo::CocMember& asker = *guilds.Member(other);
  Gifts::Update(call.world, asker);
  if (asker.cdType != Gifts::Asking) return {{"status", HasEnded}};
  // Keeps `askNum` from falling below 0. `Gifts::Give` ends the request when it is exactly 0.
  if (count > asker.askNum) return {{"status", TooManyGifts}};
  Collections::Need(call, asker.giftItemId);
  call.town.Take(asker.giftItemId, count);
  const auto* item = call.data().Find(&Module_item_defConfig::itemDefId, asker.giftItemId);
  call.town.Add(medals, item->cocMoney * count);
  Gifts::Give(call.world, userId, asker, count);
  guilds.Member(userId)->giftSumNum += count;
  GuildNews::Tell(call.world, userId, "gift");
  return {{"status", Done}};
}

// Hands out what `GetBoard` has shown. With `known` cleared, `count()` is the fresh gifts alone:
// if `giftNum` is 5 and 2 of them are fresh, the player gets 3 and 2 keep waiting. A caller that
// hasn't read the board since the last gift doesn't get that gift yet.
Reply TakeGift(const Call& call)
{
  Vo::CocMember* const member = Guilds(call.world).Member(call.town.userId());
  if (!member) return {{"status", InNone}};
  WaitingGifts& waiting = Gifts::For(call.world, member->userId);
  waiting.known.clear();
  const int left = waiting.count();
  if (member->giftNum > left) call.town.Add(member->giftItemId, member->giftNum - left);
  member->giftNum = left;
  return {{"status", Done}};
}

// The bubble stays on until `GetBoard` empties `fresh`, whether or not the gifts are taken.
Reply GiftNews(const Call& call)
{
  const auto* waiting = call.world.FindShared<WaitingGifts>(std::to_string(call.town.userId()));
  return {{"cocGiftBubbleState", waiting && !waiting->fresh.empty() ? 1 : 0}};
}

REGISTER Answers{{"cocGift.getIntegratedInfoList", GetBoard},
                 {"cocGift.ask", AskForGift},
                 {"cocGift.gift", Give},
                 {"cocGift.receive", TakeGift}};
REGISTER AnswerPart{"game.bubble", GiftNews};

}  // namespace
