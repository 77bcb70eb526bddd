// The guilds' big order: "coc.bigOrder…", and the neighbours who hand things in.

#include <algorithm>
#include <iterator>
#include <optional>

#include "config/data/Prices.h"
#include "server/guild/BigOrders.h"
#include "server/guild/GuildNews.h"
#include "server/guild/GuildStatus.h"
#include "server/guild/OrderRewards.h"
#include "server/net/Answers.h"
#include "server/social/Neighbours.h"

namespace {

using namespace GuildStatus;

// The orders of the round, in the members "bigOrderId1", "bigOrderList1" and so on.
void Describe(const Call& call, const BigOrders& orders, const Guild& guild, Vo::CocBigOrder& round)
{
  // The pairs refer to the members of `round`, so writing to a place fills the answer.
  const std::pair<int32_t&, Vo::IntMap&> places[] = {{round.bigOrderId1, round.bigOrderList1},
                                                     {round.bigOrderId2, round.bigOrderList2},
                                                     {round.bigOrderId3, round.bigOrderList3}};
  const auto all = orders.Orders(guild);
  // The loop stops at the shorter of the two, as there may be fewer than three orders.
  for (size_t i = 0; i < std::min(all.size(), std::size(places)); i++) {
    places[i].first = all[i]->cocOrderId;
    for (const int requestId : all[i]->requestIds) {
      const auto* request = call.data().Find(&Vd_coc_order_requestConfig::requestId, requestId);
      if (request) places[i].second[requestId] = request->count;
    }
  }
}

Reply GetRound(const Call& call)
{
  // Of brings the guild up to the current round before anything is read, so the points and the
  // order in the answer aren't those of an old round.
  BigOrders orders(call.world);
  Guild* const guild = orders.Of(call.town.userId());
  if (!guild) return {{"status", InNone}};
  const int userId = call.town.userId();
  Guilds guilds(call.world);
  guilds.Refresh(*guild, userId);
  Vo::CocBigOrder round;
  round.cycleId = orders.now().cycleId;
  round.bigOrderCdType = orders.now().phase;
  // This is the moment when the phase ends, not the time left.
  round.bigOrderCd = orders.now().end;
  Describe(call, orders, *guild, round);
  Vo::MapOf<Vo::Coc> ranking;
  // Ranking leaves out guilds without points, so the player's own guild may be absent. It is
  // therefore also sent as "cocInfo".
  for (const Guild* const other : orders.Ranking())
    ranking[other->coc.cocId] = std::make_shared<Vo::Coc>(guilds.CardFor(userId, *other));
  return {{"status", Done},
          {"cocBigOrder", round},
          {"cocMemberList", guild->members},
          {"cocInfo", guilds.CardFor(userId, *guild)},
          {"cocInfoList", ranking}};
}

Reply HandIn(const Call& call)
{
  const int userId = call.town.userId(), count = call.Count(2);
  const auto* request = call.data().Find(&Vd_coc_order_requestConfig::requestId, call.Number(1));
  if (!request) return {{"status", WrongData}};
  BigOrders orders(call.world);
  Guild* const guild = orders.Of(userId);
  if (!guild) return {{"status", InNone}};
  // Goods count only in the middle phase. In the last one the points are already closed.
  if (orders.now().phase != BigOrders::HandIn) return {{"status", NotNow}};
  const Vo::IntMap missing = BigOrders::Missing(*guild);
  // No entry means that the request isn't part of the current order. A finished request is still
  // there with 0, so handing in more of it gives TooManyGoods.
  const int* left = missing.Get(request->requestId);
  if (!left) return {{"status", NotWanted}};
  if (count > *left) return {{"status", TooManyGoods}};
  // The goods are paid before they are counted, so if Pay throws, neither the guild nor the member
  // gets points.
  call.town.Pay(request->target, count);
  orders.Count(*guild, userId, *request, count);
  GuildNews::Tell(call.world, userId, "order");
  return {{"status", Done}};
}

// The reward for the member's own points. `pointsAchievementList` names taken rewards by their place in the
// table.
Reply TakeMilestone(const Call& call)
{
  // The key alone tells that a reward was taken. The value has no meaning for the check below.
  constexpr int taken = 0;
  const int userId = call.town.userId();
  const auto& row = call.Row(&Vd_coc_order_bonus_personalConfig::indexId, 1);
  // The place is the distance from the first row, so the third row has place 2. This works only
  // because `row` refers into the table itself. Moving rows would also move the marks of rewards
  // that were already taken.
  const auto place = &row - call.data().Rows<Vd_coc_order_bonus_personalConfig>().data();
  BigOrders orders(call.world);
  Guild* const guild = orders.Of(userId);
  if (!guild) return {{"status", InNone}};
  // The first phase is refused, but the reward can still be taken in the last one, after the
  // points are closed.
  if (orders.now().phase == BigOrders::Advance) return {{"status", NotNow}};
  Vo::CocMember& member = *guild->members.at(userId);
  if (member.points < row.scoreTotal) return {{"status", NotReached}};
  if (member.pointsAchievementList.contains(place)) return {{"status", TakenAlready}};
  call.town.Stow({{row.bonus, row.count}});
  member.pointsAchievementList[place] = taken;
  GuildPerson& person = Guilds(call.world).Person(userId);
  // The marks are also kept with the person, together with the round. BigOrders::Begin fills the
  // member's list from there, so a reward taken in this round stays taken when the list is made
  // anew.
  person.milestones = member.pointsAchievementList;
  person.milestoneRound = orders.now().cycleId;
  return {{"status", Done}};
}

// The things that a member has chosen, for the stages of the guild and for the member's own place.
Reply TakePresents(const Call& call)
{
  BigOrders orders(call.world);
  Guild* const guild = orders.Of(call.town.userId());
  if (!guild) return {{"status", InNone}};
  if (orders.now().phase != BigOrders::Bonus) return {{"status", NotNow}};
  Vo::CocMember& member = *guild->members.at(call.town.userId());
  const auto things = OrderRewards::Take(call.world, member, call.Numbers(1), call.Numbers(2));
  // Without a valid choice nothing is stowed, and the member can choose again.
  if (!things) return {{"status", WrongData}};
  call.town.Stow(*things);
  return {{"status", Done}};
}

Reply OfferOthers(const Call& call)
{
  BigOrders orders(call.world);
  const Guild* const guild = orders.Of(call.town.userId());
  if (!guild) return {{"status", InNone}};
  if (orders.now().phase != BigOrders::Bonus) return {{"status", NotNow}};
  Vo::CocMember& member = *guild->members.at(call.town.userId());
  // This stands before the payment, so a member without offers doesn't lose gems.
  if (!OrderRewards::HasOffers(member)) return {{"status", WrongData}};
  call.town.Take(Town::gems, Prices::otherRewards);
  // `member` is a reference, so the answer below already shows the new offers.
  OrderRewards::OfferOthers(call.world, member);
  return {{"status", Done}, {"cocMember", member}};
}

REGISTER Answers{{"coc.bigOrder", GetRound},
                 {"coc.bigOrderSubmit", HandIn},
                 {"coc.bigOrderReceiveAchievementAward", TakeMilestone},
                 {"coc.bigOrderReceivePointsRankingAward", TakePresents},
                 {"coc.bigOrderRefresh", OfferOthers}};

// If a round has ended while the player was away, June's letter must be there when the player comes back.
REGISTER OnArrival([](World& world, Town& town) { BigOrders(world).Of(town.userId()); });

// Each neighbour gets about 140 points in a round, in six parts.
constexpr int partsOfRound = 6, pointsOfPart = 23;

// Chooses what the guild needs most. None when it needs nothing now.
std::optional<std::vector<Json>> ChooseGoods(World& world, int userId)
{
  BigOrders orders(world);
  const Guild* const guild = orders.Of(userId);
  if (!guild || orders.now().phase != BigOrders::HandIn) return {};
  std::vector<Json> choice;
  int most = 0;
  // The keys are texts, so they are turned back into numbers to find the request.
  for (const auto& [key, left] : BigOrders::Missing(*guild)) {
    const auto* request = world.data.Find(&Vd_coc_order_requestConfig::requestId, std::stoi(key));
    // A request without a row gets 0 points and is then skipped below, as `most` is never under 0.
    // So the null isn't used, and nothing is divided by zero.
    const int points = request ? orders.PointsOf(*request) : 0;
    // The request with the most points still open wins, and the first one stays when two are
    // equal.
    if (left * points <= most) continue;
    most = left * points;
    // This is the number of pieces worth about 23 points, rounded. At 5 points each it is (23 + 2)
    // / 5 = 5. At 50 points it would be 0, so it is raised to 1. `left` is at least 1 here, so the
    // limits are in order.
    choice = {request->requestId, std::clamp((pointsOfPart + points / 2) / points, 1, left)};
  }
  if (choice.empty()) return {};
  return choice;
}

// When a neighbour hands in a part. The times are spread over the phase, and differ between neighbours.
int TimeOf(const BigOrders::Part& phase, int userId, int part)
{
  // The phase is cut into six equal parts, and each moment lies within its own part. A phase of
  // 6000 seconds has parts of 1000, so part 2 falls between 2000 and 2999 after the beginning.
  const int length = (phase.end - phase.begin) / partsOfRound;
  // The same neighbour, round and part give the same number each time, so a moment doesn't move
  // between two calls. The sum is unsigned because it may overflow, and then it simply wraps
  // around.
  const unsigned mixed = userId * 7919u + phase.cycleId * 104729u + part * 1299709u;
  // The maximum keeps the remainder from dividing by zero when the phase is shorter than six
  // seconds.
  return phase.begin + part * length + static_cast<int>(mixed % std::max(length, 1));
}

void FillOrder(Neighbour& neighbour)
{
  World& world = neighbour.world;
  const int userId = neighbour.userId;
  const Vo::CocMember* const member = Guilds(world).Member(userId);
  if (!member) return;
  // A neighbour who joined in the middle of the time doesn't hand in anything for the part before
  // that.
  const int from = std::max(neighbour.from, member->joinTime);
  auto phase = BigOrders::PartAt(world.data, from);
  // The end of a phase already belongs to the next one, so PartAt(phase.end) always moves on.
  // After a long time away, the loop runs through several rounds.
  for (; phase.begin <= neighbour.until; phase = BigOrders::PartAt(world.data, phase.end)) {
    if (phase.phase != BigOrders::HandIn) continue;
    for (int part = 0; part < partsOfRound; part++) {
      const int moment = TimeOf(phase, userId, part);
      // The beginning is left out and the end is included, so two periods that follow each other
      // don't do the same part twice.
      if (moment > from && moment <= neighbour.until)
        neighbour.DoChosen(moment, "coc.bigOrderSubmit",
                           [&world, userId] { return ChooseGoods(world, userId); });
    }
  }
}

REGISTER NeighbourLife{"big order", FillOrder};

}  // namespace
