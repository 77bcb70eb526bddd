/*
 * Fills a town's orderTrainList from the train table, with one train for each type. Call takes a
 * row from Choose, reads its text columns into wagons and stores the new train over the last one
 * of that type. CallForHelp and KeepAsking build on Call to keep a slow train in town with a wagon
 * that friends can load.
 */
#include "server/orders/Trains.h"

#include <algorithm>

#include "platform/base/Text.h"
#include "server/core/Chance.h"
#include "server/core/Durations.h"
#include "server/items/Amounts.h"
#include "server/net/Refused.h"

namespace {

// Reads the tables' format for gains and costs: "740140010003:8;…".
std::vector<Vo::IntMap> ReadAmounts(const std::string& text)
{
  // Each entry gets its own map, as Call matches final rewards to wagons by their place. Entries
  // without exactly two parts are skipped, and later ones move up.
  std::vector<Vo::IntMap> amounts;
  for (const std::string& entry : Text::Split(text, ";")) {
    const auto parts = Text::Split(entry, ":");
    if (parts.size() == 2)
      Amounts::Add(amounts.emplace_back(), parts[0], Text::ToNumber<int>(parts[1]).value_or(0));
  }
  return amounts;
}

Vo::IntMap ReadSum(const std::string& text)
{
  Vo::IntMap sum;
  for (const Vo::IntMap& amount : ReadAmounts(text)) {
    for (const auto& [entityId, count] : amount) Amounts::Add(sum, entityId, count);
  }
  return sum;
}

}  // namespace

Vo::OrderTrain* Trains::Find(Town& town, int orderType)
{
  auto* train = town.state.orderTrainList.Get(orderType);
  return train ? train->get() : nullptr;
}

const Vd_order_trainConfig& Trains::Choose(int orderType) const
{
  const auto& constants = data_.constants();
  const auto& first = orderType == slowTrain ? constants.firstTrainOrders : constants.firstLuxuryTrainOrders;
  const auto* begins = first.empty() ? nullptr : data_.Find(&Vd_order_trainConfig::orderId, first.front());
  // Depends on the list having no train of this type yet, so Call must choose before it stores.
  if (begins && !Find(town_, orderType)) return *begins;
  std::vector<const Vd_order_trainConfig*> open;
  for (const auto& row : data_.Rows<Vd_order_trainConfig>()) {
    if (row.orderType == orderType && row.orderLevel <= town_.state.profile->level) open.push_back(&row);
  }
  if (open.empty()) throw Refused{};
  // Choose between the two orders with the highest level.
  std::ranges::sort(open, std::greater(), &Vd_order_trainConfig::orderLevel);
  // With open orders of levels 3, 5 and 8, those of 8 and 5 remain.
  open.resize(std::min<size_t>(open.size(), 2));
  return *open[Chance::Draw(std::vector<int>(open.size(), 1))];
}

Vo::OrderTrain& Trains::Call(int orderType, int arriveTime)
{
  const Vd_order_trainConfig& row = Choose(orderType);
  const auto train = std::make_shared<Vo::OrderTrain>();
  train->userId = town_.userId();
  train->orderType = orderType;
  train->orderId = row.orderId;
  train->arriveTime = arriveTime;
  train->leftTime = arriveTime + row.trainStopTime;
  const auto rewards = ReadAmounts(row.finalReward);
  const std::pair<const std::string&, const std::string&> wagons[] = {
      {row.target_1, row.reward_1}, {row.target_2, row.reward_2}, {row.target_3, row.reward_3},
      {row.target_4, row.reward_4}, {row.target_5, row.reward_5}, {row.target_6, row.reward_6}};
  size_t number = 0;
  for (const auto& [target, reward] : wagons) {
    // The first empty target ends the train, even if later ones are filled. Four targets with
    // three final rewards make wagons "1" to "3", so cabin and rewardCabin have the same keys.
    if (target.empty() || number >= rewards.size()) break;
    const std::string cabin = std::to_string(number + 1);
    train->cabin[cabin] =
        std::make_shared<Vo::CarbinOrder>(Vo::CarbinOrder{ReadSum(target), ReadSum(reward)});
    train->rewardCabin[cabin] = rewards[number++];
  }
  town_.state.orderTrainList[orderType] = train;
  return *train;
}

void Trains::CallForHelp(int cabin, int now)
{
  Vo::OrderTrain& train = Call(slowTrain, now);
  // Must follow Call, which sets leftTime from the row's trainStopTime.
  train.leftTime = now + day;
  train.needHelpCabin[cabin] = cabin;
}

void Trains::KeepAsking(int now)
{
  constexpr int hour = 3600;
  const Vo::OrderTrain* train = Find(town_, slowTrain);
  if (!train || train->needHelpCabin.empty()) return;
  const auto [cabin, number] = *train->needHelpCabin.begin();
  // A train leaving in 3599 seconds is replaced, one leaving in 3600 stays. The wagon number is
  // kept, but the order is drawn anew.
  if (train->completedCabin.Get(cabin) || train->leftTime < now + hour) CallForHelp(number, now);
}
