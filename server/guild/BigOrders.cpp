/*
 * Runs the rounds of the guilds' big order, whose phases follow from the clock and the table
 * alone. Nothing wakes a guild when a round ends: Of and Ranking bring it up to date when somebody
 * asks for it. So a guild must come from one of them before its points or order are used. Catching
 * up closes the old round, sends what is left of its rewards and begins the new one with a first
 * order. Count then books goods, and gives the next order when nothing is missing. What is missing
 * is kept as text in the guild, so it is read, changed and written back.
 */
#include "server/guild/BigOrders.h"

#include <algorithm>
#include <stdexcept>

#include "config/data/items.h"
#include "server/guild/OrderRewards.h"

namespace {

// `Coc::bigOrderList` is a text with a list of objects: [{"82010001": 36}, {"82010002": 40}].
std::string WriteMissing(const Vo::IntMap& missing)
{
  Json list = Json::List();
  // Each request gets an object of its own with a single member. Missing reads the same form back.
  for (const auto& [request, count] : missing) list.list().push_back(Json::Object({{request, count}}));
  return list.ToText();
}

}  // namespace

BigOrders::Part BigOrders::PartAt(const GameData& data, int moment)
{
  const Vd_gameConfig& rules = data.constants();
  // The order matters, as the loop below uses the phase as an index.
  const int lengths[] = {rules.cocOrderAdvanceTime, rules.cocOrderEventTime, rules.cocOrderBonusTime};
  const int round = lengths[0] + lengths[1] + lengths[2];
  // A round without length would divide by zero below.
  if (std::ranges::min(lengths) < 0 || round <= 0) throw std::runtime_error("the big order has no length");
  // A moment before the start counts as the start, so it belongs to the first phase of round 1.
  const int since = std::max(moment - rules.cocOrderStartTime, 0);
  // With a start at 1000 and lengths of 10, 60 and 30, the moment 1250 is 250 after the start.
  // That is round 3, which begins at 1200. The loop then moves on to the second phase, from 1210
  // to 1270.
  Part part{since / round + 1, Advance, rules.cocOrderStartTime + since / round * round, 0};
  part.end = part.begin + lengths[0];
  // A moment equal to the end belongs to the next phase. The phase is read as an index before it
  // is raised, so Advance must be 1 for the second length to come next.
  while (part.end <= moment && part.phase < Bonus) {
    part.begin = part.end;
    part.end += lengths[part.phase];
    part.phase = static_cast<Phase>(part.phase + 1);
  }
  return part;
}

// The phase is worked out once, so an object must not be kept for later use.
BigOrders::BigOrders(World& world) : world_(world), guilds_(world), now_(PartAt(world.data, world.now()))
{
}

Guild* BigOrders::Of(int userId)
{
  Guild* const guild = guilds_.Of(userId);
  if (guild) CatchUp(*guild);
  return guild;
}

void BigOrders::PayOff(int userId)
{
  // Of comes first, so a round that is over is closed and its rewards are offered before the rest
  // is sent.
  if (const Guild* const guild = Of(userId))
    OrderRewards::SendRest(world_, *guild, *guild->members.at(userId));
}

std::vector<Guild*> BigOrders::Ranking()
{
  auto guilds = guilds_.All();
  // All guilds must catch up before the points are compared, or points from an old round would
  // stand in the list.
  for (Guild* const guild : guilds) CatchUp(*guild);
  std::erase_if(guilds, [](const Guild* guild) { return guild->coc.points == 0; });
  // Guilds with equal points keep the order in which All gave them.
  std::ranges::stable_sort(guilds, std::greater(), [](const Guild* guild) { return guild->coc.points; });
  return guilds;
}

int BigOrders::LevelOf(const Vd_coc_orderConfig& order) const
{
  // An order is as hard as its hardest item. Requests or items without a row don't count, so an
  // order with none of them has level 0.
  int level = 0;
  for (const int requestId : order.requestIds) {
    const auto* request = world_.data.Find(&Vd_coc_order_requestConfig::requestId, requestId);
    const auto* item =
        request ? world_.data.Find(&Module_item_defConfig::itemDefId, Town::ItemOf(request->target))
                : nullptr;
    if (item) level = std::max(level, item->unlockLv);
  }
  return level;
}

// The table begins with the easiest orders. A guild gets the hardest ones that its best player can help with.
// The first two are for all guilds.
std::vector<const Vd_coc_orderConfig*> BigOrders::Orders(const Guild& guild) const
{
  constexpr size_t ordersOfRound = 3, forAll = 2, hardest = 4;
  int level = 0;
  for (const auto& [key, member] : guild.members) {
    // Only real players raise the level. A guild of neighbours alone stays at 0.
    if (Store::IsPlayer(member->userId)) level = std::max(level, world_.Card(member->userId).userLevel);
  }
  // Orders are cut from the end while they are too hard. With levels 1, 5, 10, 20, 30 and 40 and a
  // best player of level 30, the last one goes, and the four from 5 to 30 remain.
  auto rows = world_.data.Rows<Vd_coc_orderConfig>();
  while (rows.size() > forAll && LevelOf(rows.back()) > level) rows = rows.first(rows.size() - 1);
  if (rows.size() > hardest) rows = rows.last(hardest);
  std::vector<const Vd_coc_orderConfig*> orders;
  // The start moves on by one each round. With four rows, round 7 gets the places 3, 0 and 1. With
  // fewer than three rows, an order comes up twice.
  for (size_t i = 0; i < ordersOfRound && !rows.empty(); i++)
    orders.push_back(&rows[(now_.cycleId + i) % rows.size()]);
  return orders;
}

// A guild that nobody looked at for some rounds only misses rounds in which nothing was handed in.
void BigOrders::CatchUp(Guild& guild)
{
  if (guild.coc.cycleId < now_.cycleId) {
    // The old round must be closed before Begin, which sends the rewards and clears the points. A
    // guild with cycleId 0 hasn't had a round yet.
    if (guild.coc.cycleId > 0 && !guild.isOrderClosed) Close(guild);
    Begin(guild);
  }
  if (now_.phase == Bonus && !guild.isOrderClosed) Close(guild);
}

void BigOrders::Begin(Guild& guild)
{
  // The rest goes out first, while the members still have the points of the old round.
  for (const auto& [key, member] : guild.members) OrderRewards::SendRest(world_, guild, *member);
  guild.coc.cycleId = now_.cycleId;
  guild.coc.points = 0;
  guild.isOrderClosed = false;
  for (const auto& [key, member] : guild.members) {
    member->points = 0;
    // The marks come from the person, so somebody who has already taken rewards in this round
    // can't take them again.
    member->pointsAchievementList = guilds_.Person(member->userId).MilestonesOf(now_.cycleId);
  }
  GiveOrder(guild, 0);
}

// The time to hand in is over, and the points don't change any more.
void BigOrders::Close(Guild& guild)
{
  // CatchUp looks at this mark, so the rewards are offered once in a round and not at each visit.
  guild.isOrderClosed = true;
  OrderRewards::Offer(world_, guild);
}

void BigOrders::GiveOrder(Guild& guild, int place)
{
  const auto orders = Orders(guild);
  if (orders.empty()) return;
  // After the last order the first one comes again: with three orders, place 3 is 0.
  const Vd_coc_orderConfig& order = *orders[place % orders.size()];
  Vo::IntMap missing;
  for (const int requestId : order.requestIds) {
    const auto* request = world_.data.Find(&Vd_coc_order_requestConfig::requestId, requestId);
    if (request) missing[requestId] = request->count;
  }
  // This is the place of the order in the round. Count adds 1 to it to get the next one.
  guild.coc.bigOrderType = place % static_cast<int>(orders.size());
  guild.coc.bigOrderId = order.cocOrderId;
  guild.coc.bigOrderList = WriteMissing(missing);
}

Vo::IntMap BigOrders::Missing(const Guild& guild)
{
  Vo::IntMap missing;
  // A text that can't be read gives an empty list, so nothing is missing then.
  const Json list = Json::Parse(guild.coc.bigOrderList).value_or(Json::List());
  for (const Json& entry : list.list()) {
    for (const auto& [request, count] : entry.members()) missing[request] = static_cast<int>(count.whole());
  }
  return missing;
}

int BigOrders::PointsOf(const Vd_coc_order_requestConfig& request) const
{
  const auto* item = world_.data.Find(&Module_item_defConfig::itemDefId, Town::ItemOf(request.target));
  return item ? item->point : 0;
}

// The last piece of a request gives the guild more points, and so does the last request of the order. Then
// the guild gets the next order.
void BigOrders::Count(Guild& guild, int userId, const Vd_coc_order_requestConfig& request, int count)
{
  // Five pieces of 3 points give 15 points to both the member and the guild. The extra points
  // below go to the guild alone.
  const int points = count * PointsOf(request);
  guild.members.at(userId)->points += points;
  guild.coc.points += points;
  Vo::IntMap missing = Missing(guild);
  // The request must be in the order and `count` not above what is left, as HandIn checks. An
  // unknown request would get a new entry here and fall below 0.
  int& left = missing[request.requestId];
  left -= count;
  if (left == 0) guild.coc.points += request.score;
  guild.coc.bigOrderList = WriteMissing(missing);
  // Finished requests stay in the list with 0, so the order is done only when no entry is above 0.
  if (std::ranges::any_of(missing, [](const auto& entry) { return entry.second > 0; })) return;
  if (const auto* order = world_.data.Find(&Vd_coc_orderConfig::cocOrderId, guild.coc.bigOrderId)) {
    guild.coc.points += order->score;
    guilds_.AddExperience(guild, order->cocExp);
  }
  GiveOrder(guild, guild.coc.bigOrderType + 1);
}
