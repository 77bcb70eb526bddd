/*
 * Leads a member's request for gifts through its phases: `Ask` starts it, `Give` ends it when
 * nothing is missing any more, and `Update` ends it, or the rest after it, when the time is over.
 * No timer does this, so callers need `Update` before they rely on `cdType`. The gifts lie in a
 * shared record for each user, and `giftNum` in the member's entry repeats their count. `Leave`
 * and `Join` carry a rest from one guild to the next through `restSince`.
 */
#include "server/guild/Gifts.h"

#include "platform/base/Reflection.h"
#include "server/social/Letters.h"

REFLECT_RECORD(WaitingGifts, known, fresh)

namespace {

// A request ends, and the time until the next one begins.
void Rest(Vo::CocMember& member, int since)
{
  member.askNum = 0;
  member.cdType = Gifts::Resting;
  member.cd = since;
}

}  // namespace

int WaitingGifts::count() const
{
  int count = 0;
  for (const Vo::IntMap* gifts : {&known, &fresh}) {
    for (const auto& [giver, number] : *gifts) count += number;
  }
  return count;
}

WaitingGifts& Gifts::For(World& world, int userId)
{
  return world.Shared<WaitingGifts>(std::to_string(userId));
}

void Gifts::Ask(World& world, Vo::CocMember& member, int item)
{
  member.giftItemId = item;
  member.askNum = world.data.constants().donationAskLimit;
  member.cdType = Asking;
  member.cd = world.now();
}

void Gifts::Give(World& world, int giver, Vo::CocMember& asker, int count)
{
  WaitingGifts& waiting = For(world, asker.userId);
  waiting.fresh[giver] += count;
  asker.giftNum = waiting.count();
  // The request ends as soon as this is 0, and the rest then counts from now instead of from the
  // end of the staying time.
  asker.askNum -= count;
  if (asker.askNum == 0) Rest(asker, world.now());
}

void Gifts::Update(const World& world, Vo::CocMember& member)
{
  const Vd_gameConfig& rules = world.data.constants();
  const auto isOver = [&](int length) { return member.cd + length <= world.now(); };
  // The rest begins when the request ran out, not when somebody looks. So one late call can pass
  // both phases, if they are tested in this order: asked at 0, with 8 hours to stay and 4 to rest,
  // a member is `Idle` at hour 13.
  if (member.cdType == Asking && isOver(rules.donationStayTime))
    Rest(member, member.cd + rules.donationStayTime);
  if (member.cdType == Resting && isOver(rules.donationCd)) member.cdType = Idle;
}

void Gifts::Join(World& world, Vo::CocMember& member)
{
  const int restSince = Guilds(world).Person(member.userId).restSince;
  if (restSince == 0) return;
  Rest(member, restSince);
  Update(world, member);
}

void Gifts::Leave(World& world, Vo::CocMember& member)
{
  // A request that ran out earlier must rest from that moment. Only one that is still open ends
  // now.
  Update(world, member);
  if (member.cdType == Asking) Rest(member, world.now());
  if (member.cdType == Resting) Guilds(world).Person(member.userId).restSince = member.cd;
  if (member.giftNum > 0 && Store::IsPlayer(member.userId)) {
    Letters::Send(world, member.userId,
                  {.title = "letter_gifts_title",
                   .text = "letter_gifts",
                   .things = {{"7201" + std::to_string(member.giftItemId), member.giftNum}}});
  }
  // The letter has the gifts now. If the record stayed, they would count again in the next guild.
  world.RemoveShared<WaitingGifts>(std::to_string(member.userId));
}
