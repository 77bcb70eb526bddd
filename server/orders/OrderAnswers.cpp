// Answers the calls "order.…" about orders of the order board and of houses. Those about trains are in
// TrainAnswers.cpp.

#include <algorithm>

#include "config/data/buildings.h"
#include "config/data/items.h"
#include "config/data/orders.h"
#include "net/records/orders.h"
#include "platform/base/Random.h"
#include "platform/base/Text.h"
#include "server/core/Chance.h"
#include "server/core/TownSheet.h"
#include "server/items/Amounts.h"
#include "server/net/Answers.h"
#include "server/orders/Orders.h"

namespace {

// The first answers each failed check in Complete, also when the order still rests or the day's
// limit is reached. The second is for a friendship reward that was already taken.
constexpr int isAnotherOrder = 20351, isClaimed = 20361;
constexpr const char *finishedInfo = "12", *resetsInfo = "113", *firstInfo = "111";

// How many orders of houses were delivered today, and how often the player paid for more, by their kinds.
struct WishesToday {
  // Both use the position as text for their keys, like Place::key.
  Vo::IntMap finished, resets;
  REFLECTED_RECORD
};
REFLECT_RECORD(WishesToday, finished, resets)

void Tell(Town& town, const WishesToday& today)
{
  // Complete and ManualFlush change these counts and must call this afterwards, or the town's info
  // would differ from them.
  town.WriteInfo(finishedInfo, today.finished);
  town.WriteInfo(resetsInfo, today.resets);
}

int NumberOf(const std::string& text)
{
  // The config holds many numbers as text. One that can't be read counts as 0.
  return Text::ToNumber<int>(text).value_or(0);
}

// A place for an order, and its board.
struct Place {
  const Vd_order_boardConfig& board;
  int position;
  // Made from the position, so it must stay declared after it: members are initialized in the
  // order of their declaration.
  std::string key = std::to_string(position);

  std::shared_ptr<Vo::Order> OrderIn(const Town& town) const
  {
    // The pointer shares the town's own record. SkipCooldown and ManualFlush change the order
    // through it.
    const auto* order = town.state.orderList.Get(key);
    return order ? *order : nullptr;
  }
};

Place Find(const Call& call, size_t parameter)
{
  const int position = call.Number(parameter);
  return {Orders::BoardOf(call.data(), position), position};
}

// The house that belongs to a board, and the friendship with its owner. Both are none for the order board.
struct House {
  const Vd_building_specialConfig* row = nullptr;
  Vo::OrderBuildingFriendship* friendship = nullptr;

  // Only for a house, because neither pointer is checked. Returns 0 if the config has no kind of
  // order for the friendship's level.
  int kindOfWish() const
  {
    for (const auto& type : row->orderTypes) {
      if (NumberOf(type.rank) == friendship->friendshipLevel) return type.orderType;
    }
    return 0;
  }
};

House HouseOf(const Call& call, const Vd_order_boardConfig& board)
{
  for (const auto& row : call.data().Rows<Vd_building_specialConfig>()) {
    if (row.buildingDefIds != board.buildingDefIds) continue;
    auto* known = call.town.state.orderBuildingFriendshipList.Get(row.friendlyType);
    // The arrival code below makes a record for each house, so normally there is one.
    if (!known) throw Refused{};
    return {&row, known->get()};
  }
  return {};
}

// The order board gets more places with higher levels. A house has only the place for the current level of
// its friendship.
bool IsOpen(const Call& call, const Place& place)
{
  int count = 0;
  for (const auto& step : place.board.orderSlotLimits) {
    // The last step that the level reaches wins, so the steps must be sorted by level. With limits
    // 3, 4 and 5 from levels 1, 5 and 10, a player at level 7 has 4 places.
    if (NumberOf(step.slot) <= call.town.state.profile->level) count = step.limit;
  }
  const House house = HouseOf(call, place.board);
  // For a house, the count only tells whether the player's level opens it at all. The friendship
  // decides which place it is.
  if (house.row) return count > 0 && place.position == house.kindOfWish();
  const auto& places = place.board.slotIdss;
  // What counts is the index in the list, not the number of the position: with a count of 3, the
  // places at the indexes 0, 1 and 2 are open.
  return std::find(places.begin(), places.end(), place.position) - places.begin() < count;
}

// Sometimes a house's order gives an additional reward.
void AddExtraDrop(const Call& call, Vo::Order& order)
{
  for (const auto& drop : call.data().constants().orderExtraDrops) {
    if (NumberOf(drop.type) == order.position && Random::Int(0, 2) == 1)
      order.extraDrop = Chance::Drop(call.data(), drop.extraDropId, call.town.state.profile->level);
  }
}

// Puts the next order in a place and returns the town's own record of it. The last parameter is a
// moment, not a duration; 0 means no rest.
Vo::Order& Next(const Call& call, const Place& place, int restsUntil)
{
  Vo::Order& order = Orders(call.data(), call.town).PutNext(place.position);
  order.cooldown = restsUntil;
  AddExtraDrop(call, order);
  return order;
}

// Answers with the order that the place has afterwards. An empty place gets one at once. An
// existing order stays unless the player tears it off and its rest is over.
Reply Flush(const Call& call)
{
  constexpr int tearOff = 2;
  const Place place = Find(call, 2);
  if (!IsOpen(call, place)) throw Refused{};
  const auto hanging = place.OrderIn(call.town);
  if (HouseOf(call, place.board).row) Tell(call.town, call.Today<WishesToday>());
  if (!hanging) return Next(call, place, 0);
  // An order that was just refused can't be refused again yet.
  if (call.Number(3) != tearOff || !call.HasPassed(hanging->cooldown, 4)) return *hanging;
  const auto* row = call.data().Find(&Vd_orderConfig::orderId, hanging->orderId);
  // The new order rests for as long as the removed one demands: torn off at 1000 with a tearCd of
  // 30, it rests until 1030. If the config no longer has the removed order, there is no rest.
  return Next(call, place, call.Time(4) + (row ? row->tearCd : 0));
}

int LimitOf(const Call& call, int position)
{
  for (const auto& limit : call.data().constants().specialOrderDailyLimits) {
    if (NumberOf(limit.type) == position) return limit.value;
  }
  // No row means no limit; IsEnough never stops such a place.
  return 0;
}

// Each reset allows the same number of orders again.
bool IsEnough(const Call& call, const Place& place)
{
  auto& today = call.Today<WishesToday>();
  const int limit = LimitOf(call, place.position), finished = today.finished[place.key];
  // With a limit of 5, the fifth order stops the place, since 0 resets are fewer than 5 / 5. After
  // one reset it goes on until the tenth, where 1 is fewer than 2. The limit is checked first,
  // because a limit of 0 would divide by zero.
  return limit > 0 && finished > 0 && finished % limit == 0 && today.resets[place.key] < finished / limit;
}

void RaiseFriendships(const GameData& data, Town& town)
{
  for (const auto& row : data.Rows<Vd_building_specialConfig>()) {
    auto* known = town.state.orderBuildingFriendshipList.Get(row.friendlyType);
    if (!known) continue;
    Vo::OrderBuildingFriendship& friendship = **known;
    for (const auto& step : row.friendLevels) {
      // One pass can raise several levels if the steps are sorted by rank. At level 1 with 250
      // experience, and steps at 100, 200 and 400 for the levels 2, 3 and 4, it ends at 3. The
      // experience isn't used up.
      if (NumberOf(step.rank) == friendship.friendshipLevel + 1 && friendship.friendshipExp >= step.value)
        friendship.friendshipLevel++;
    }
  }
}

Vo::OrderBoardReward PayOut(const Call& call, const std::string& position)
{
  auto& waiting = call.town.state.orderBoardReward;
  const auto* found = waiting.Get(position);
  if (!found) throw Refused{};
  // A copy, because the entry is erased next. Once it is gone, a second call for this place is
  // refused, so nothing is paid twice.
  const Vo::OrderBoardReward reward = **found;
  waiting.erase(position);
  // A bonus doubles the reward but not the extra drop.
  call.town.Gain(reward.reward, reward.isBonus ? 2 : 1);
  call.town.Gain(reward.extraDrop);
  RaiseFriendships(call.data(), call.town);
  return reward;
}

Reply Complete(const Call& call)
{
  const Place place = Find(call, 2);
  const auto hanging = place.OrderIn(call.town);
  // The game names the order that it shows. If the place has another one by now, the player must
  // not pay for it.
  if (!hanging || hanging->orderId != call.Number(3) || !call.HasPassed(hanging->cooldown, 4) ||
      IsEnough(call, place))
    throw Refused{isAnotherOrder};
  call.town.Pay(hanging->target);
  // If the player never took the reward of an earlier order, give it now.
  if (call.town.state.orderBoardReward.contains(place.key)) PayOut(call, place.key);
  auto& board = call.town.state.orderBoardList.at(place.board.orderBoardId);
  const int cycle = place.board.orderUpgradeCount;
  // Uses the progress before this delivery. With a cycle of 3, the progress 0, 1 and 2 gives
  // normal rewards and 3 gives the bonus, so it is every fourth delivery. A cycle of 0 gives none.
  const bool isBonus = cycle > 0 && board->progress % (cycle + 1) == cycle;
  board->progress++;
  // There is room for one reward per place, so this would overwrite an earlier one that wasn't
  // paid out above. It waits here for "order.getReward".
  call.town.state.orderBoardReward[place.key] = std::make_shared<Vo::OrderBoardReward>(Vo::OrderBoardReward{
      call.town.userId(), place.position, hanging->orderId, hanging->reward, hanging->extraDrop, isBonus});
  const bool isWish = HouseOf(call, place.board).row;
  if (isWish) {
    auto& today = call.Today<WishesToday>();
    today.finished[place.key]++;
    Tell(call.town, today);
  }
  call.town.Did(isWish ? MissionConditionType::FinishBuildingOrder : MissionConditionType::FinishOrder,
                hanging->orderId);
  const auto* row = call.data().Find(&Vd_orderConfig::orderId, hanging->orderId);
  // The delivered order, not the new one, decides how long the place rests.
  return Next(call, place, row && row->completeCd > 0 ? call.Time(4) + row->completeCd : 0);
}

Reply GetReward(const Call& call)
{
  // Doesn't check whether the place is still open, so a reward can be taken even after a
  // friendship's new level has moved the house to another place.
  return PayOut(call, Find(call, 2).key);
}

Reply SkipCooldown(const Call& call)
{
  const Place place = Find(call, 1);
  const auto hanging = place.OrderIn(call.town);
  if (!hanging) throw Refused{};
  const int left = hanging->cooldown - call.Time(4);
  // The price depends on the time that is left. A rest that is already over costs nothing.
  if (left > 0 && !place.board.coolDownIds.empty()) call.town.PayToSkip(place.board.coolDownIds[0], left);
  hanging->cooldown = 0;
  return true;
}

int PriceOfReset(const Call& call, int number)
{
  int price = 0;
  for (const auto& step : call.data().constants().specialOrderDailyResetPrices) {
    // The last step that the number reaches wins, so the steps must be sorted. With prices of 10
    // from the first reset and 20 from the third, the second costs 10 and the fourth 20.
    if (NumberOf(step.time) <= number) price = step.price;
  }
  return price;
}

Reply ManualFlush(const Call& call)
{
  const Place place = Find(call, 1);
  const auto hanging = place.OrderIn(call.town);
  // A reset can't be bought in advance, only when the limit has stopped the place.
  if (!hanging || !IsEnough(call, place)) throw Refused{};
  auto& today = call.Today<WishesToday>();
  // Counted up before the price is looked up, so the first reset of a day has the number 1.
  call.town.Take(Town::gems, PriceOfReset(call, ++today.resets[place.key]));
  hanging->cooldown = 0;
  Tell(call.town, today);
  return true;
}

Vo::IntMap PresentFor(const Vd_building_specialConfig& row, int level)
{
  // The config has a separate column for each level, and other levels have no present.
  switch (level) {
    case 1:
      return Amounts::Of(row.friendLevelUpReward_1s);
    case 2:
      return Amounts::Of(row.friendLevelUpReward_2s);
    case 3:
      return Amounts::Of(row.friendLevelUpReward_3s);
    case 4:
      return Amounts::Of(row.friendLevelUpReward_4s);
    case 5:
      return Amounts::Of(row.friendLevelUpReward_5s);
    default:
      throw Refused{};
  }
}

Reply GetFriendshipReward(const Call& call)
{
  const auto& row = call.Row(&Vd_building_specialConfig::friendlyType, 1);
  const int level = call.Number(2);
  auto& friendship = *call.town.state.orderBuildingFriendshipList.at(row.friendlyType);
  const std::string key = std::to_string(level);
  if (friendship.rewardRecord.contains(key)) throw Refused{isClaimed};
  // Lower levels stay open, so a player at level 3 can still take the presents for 1 and 2, each
  // once.
  if (level > friendship.friendshipLevel) throw Refused{};
  call.town.Stow(PresentFor(row, level));
  // The key alone marks the present as taken; the value is the time. PresentFor has refused
  // unknown levels before this is written.
  friendship.rewardRecord[key] = call.Time(3);
  return true;
}

Reply DoneFirst(const Call& call)
{
  call.town.Info(firstInfo) = "1";
  return {};
}

REGISTER Answers{{"order.flush", Flush},
                 {"order.complete", Complete},
                 {"order.getReward", GetReward},
                 {"order.skipOrderCooldown", SkipCooldown},
                 {"order.manualFlush", ManualFlush},
                 {"order.getBuildingFriendshipReward", GetFriendshipReward},
                 {"order.doneFirst", DoneFirst}};

REGISTER TownPart([](const GameData& data, Town& town, const TownSheet&, int) {
  Orders(data, town).Begin();
});

// The game needs a record for every friendship, also for those that haven't begun.
REGISTER OnArrival([](World& world, Town& town) {
  for (const auto& row : world.data.Rows<Vd_building_specialConfig>()) {
    // Adds an empty entry if there is none, which is then filled. Existing friendships aren't
    // touched.
    auto& friendship = town.state.orderBuildingFriendshipList[row.friendlyType];
    if (friendship) continue;
    friendship = std::make_shared<Vo::OrderBuildingFriendship>();
    friendship->userId = town.userId();
    friendship->friendshipId = row.friendlyType;
  }
  // A level can be due without new experience, for example when the config now asks less for it.
  RaiseFriendships(world.data, town);
  Tell(town, town.Today<WishesToday>(world.now()));
});

// A release may have removed an order or what it asks for. The game doesn't show that, so another order
// comes.
REGISTER OnArrival([](World& world, Town& town) {
  const auto exists = [&](const auto& goods) {
    return world.data.Find(&Module_item_defConfig::itemDefId, Town::ItemOf(goods.first));
  };
  for (const auto& [key, order] : town.state.orderList) {
    // One missing item is enough to replace the order, even if the others still exist.
    if (!world.data.Find(&Vd_orderConfig::orderId, order->orderId) ||
        !std::ranges::all_of(order->target, exists))
      RunLogged("the order for place " + key, [&, place = order->position] {
        Orders(world.data, town).PutNext(place);  // refused if no orders for this place are left
      });
  }
});

}  // namespace
