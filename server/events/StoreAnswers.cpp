// The store: coins for gems, and the presents for players who paid.

#include <algorithm>

#include "net/records/events.h"
#include "net/records/profile.h"
#include "server/accounts/Purchases.h"
#include "server/events/Events.h"
#include "server/net/Answers.h"

namespace {

Reply BuyCoins(const Call& call)
{
  // Both the price and the number of coins come from the table row, so the call itself only names
  // the product.
  const auto& product = call.Row(&Vd_game_goldConfig::productId, 1);
  call.town.Take(Town::gems, product.price);
  call.town.Add(Town::coins, product.count);
  return {};
}

// Each step of the event has three presents.
Reply TakeThanks(const Call& call)
{
  // The rewards of all steps lie in one flat list: step 0 has the places 0 to 2, step 1 has 3 to
  // 5.
  constexpr size_t presents = 3;
  const auto& event = call.Row(&Events::Row::indexId, 1);
  const auto running = Events::Running(call.data(), Events::ThankYou, call.Time(3));
  const auto* row = call.data().Find(&Vd_game_event_rechargeConfig::rechargeId, event.eventId);
  const auto* record = call.town.state.activityList.Get(event.indexId);
  const auto step = static_cast<size_t>(call.Number(2));
  // Count creates the record and its extra when a payment is counted, so a player without such a
  // payment is refused here. The checks for null must come before the extra is read.
  if (std::ranges::count(running, &event) == 0 || !row || !record || !(*record)->extra) throw Refused{};
  auto& extra = *(*record)->extra;
  // A negative step has become a huge size_t by the cast, so the comparison with the size refuses
  // it too.
  if (step >= row->values.size() || extra.totalPrice < row->values[step]) throw Refused{};
  const std::string key = std::to_string(step);
  if (extra.rewards.contains(key)) throw Refused{};
  // The key marks the step as taken. The value isn't read here.
  extra.rewards[key] = static_cast<int>(step);
  // The end is cut to the length of the list, so the last step may have fewer presents.
  for (size_t i = presents * step; i < std::min(presents * (step + 1), row->rewards.size()); i++)
    call.town.Gain(row->rewards[i].itemEntityId, row->rewards[i].value);
  return {};
}

// Adds the price to each running event that gives presents for payments. If it was a pack, it is marked as
// sold.
void Count(World& world, Town& town, const Vd_game_payConfig& product)
{
  // Finds the player's record of the event, or puts a new one into the list. `known` is a
  // reference to the place in the list, so the assignment is kept.
  const auto record = [&](const Events::Row& event) {
    auto& known = town.state.activityList[event.indexId];
    if (!known)
      known = std::make_shared<Vo::ActivityVoLP>(
          Vo::ActivityVoLP{town.userId(), event.indexId, 0, 0, event.eventId, {}});
    return known;
  };
  for (const auto* event : Events::Running(world.data, Events::ThankYou, world.now())) {
    if (town.state.profile->level < event->triggerLv) continue;
    auto& extra = record(*event)->extra;
    if (!extra) extra = std::make_shared<Vo::ActivityVoLP::ExtraExt>();
    extra->totalPrice += product.price;
  }
  // A pack is an event row whose eventId equals the productId. The count is set and not raised, so
  // it stays 1 after a second purchase.
  const auto* offer = world.data.Find(&Events::Row::eventId, product.productId);
  if (offer) record(*offer)->count = 1;
}

const OnPurchase counts{Count};

REGISTER Answers{{"item.buyToken", BuyCoins}, {"activity.getRechargeRewards", TakeThanks}};

}  // namespace
