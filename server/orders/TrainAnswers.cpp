// Answers the calls "order.…Train…", about trains.

#include <algorithm>

#include "config/data/items.h"
#include "config/data/orders.h"
#include "net/records/orders.h"
#include "net/records/people.h"
#include "server/core/Removed.h"
#include "server/core/TownSheet.h"
#include "server/net/Answers.h"
#include "server/orders/Orders.h"
#include "server/orders/Trains.h"
#include "server/social/Footsteps.h"
#include "server/social/Friends.h"
#include "server/social/HelpWanted.h"

namespace {

constexpr int wagonIsFull = 20360;
constexpr int untilFriendHelps = 10 * 60;

// When the player asked friends to load a wagon, by the type of the train.
struct TrainHelp {
  Vo::IntMap asked;
  REFLECTED_RECORD
};
REFLECT_RECORD(TrainHelp, asked)

bool IsFull(const Vo::OrderTrain& train)
{
  return train.completedCabin.size() >= train.cabin.size();
}

bool IsAllClaimed(const Vo::OrderTrain& train)
{
  return train.claimedReward.size() >= train.rewardCabin.size();
}

// Whether the train has finished its order, or has left without all goods. `time` is the place of the time
// in the call.
bool IsGone(const Call& call, const Vo::OrderTrain& train, size_t time)
{
  return IsFull(train) ? train.rewardBackTime > 0 && IsAllClaimed(train)
                       : call.HasPassed(train.leftTime, time);
}

// The train of this type, if it still has this order.
Vo::OrderTrain& TrainOf(const Call& call, Town& town, size_t type, size_t order)
{
  Vo::OrderTrain* train = Trains::Find(town, call.Number(type));
  if (!train || train->orderId != call.Number(order)) throw Refused{};
  return *train;
}

const Vo::CarbinOrder& CabinOf(const Vo::OrderTrain& train, const std::string& cabin)
{
  const auto* found = train.cabin.Get(cabin);
  if (!found) throw Refused{};
  return **found;
}

void CheckIsHere(const Call& call, const Vo::OrderTrain& train, size_t time)
{
  // For the game the train arrives a second earlier.
  if (call.Time(time) >= train.leftTime || !call.HasPassed(train.arriveTime - 1, time)) throw Refused{};
}

Reply Loaded(const Vo::OrderTrain& train, const char* state)
{
  return Vo::OrderTrainVo{state, std::make_shared<Vo::OrderTrain>(train)};
}

// If somebody else has loaded the wagon before, the player pays nothing.
Reply Commit(const Call& call)
{
  Vo::OrderTrain& train = TrainOf(call, call.town, 1, 2);
  const std::string cabin = std::to_string(call.Number(3));
  const Vo::CarbinOrder& order = CabinOf(train, cabin);
  if (train.completedCabin.Get(cabin)) return Loaded(train, "2");
  CheckIsHere(call, train, 5);
  call.town.Pay(order.target);
  call.town.Gain(order.reward);
  train.completedCabin[cabin] = 1;
  return Loaded(train, "1");
}

void LoadFor(Vo::OrderTrain& train, const std::string& cabin, const Vo::FriendInfo& helper)
{
  train.completedCabin[cabin] = helper.userId;
  train.helperInfo[cabin] = std::make_shared<Vo::CarbinHelpInfo>(
      Vo::CarbinHelpInfo{helper.userId, helper.townName, helper.headImgId});
}

Reply HelpCommit(const Call& call)
{
  Town& owner = call.TownOf(1);
  Vo::OrderTrain& train = TrainOf(call, owner, 2, 3);
  const std::string cabin = std::to_string(call.Number(4));
  const Vo::CarbinOrder& order = CabinOf(train, cabin);
  if (train.completedCabin.Get(cabin)) throw Refused{wagonIsFull};
  if (owner.userId() == call.town.userId() || !train.needHelpCabin.Get(cabin)) throw Refused{};
  CheckIsHere(call, train, 6);
  call.town.Pay(order.target);
  call.town.Gain(order.reward);
  LoadFor(train, cabin, call.world.CardFor(owner.userId(), call.town.userId()));
  Footsteps::Leave(call.world, call.town.userId(), owner.userId(), true);
  return Loaded(train, "1");
}

// Asks friends to load one wagon of a train.
Reply AskForHelp(const Call& call)
{
  Vo::OrderTrain& train = TrainOf(call, call.town, 1, 2);
  const int number = call.Number(3);
  const std::string cabin = std::to_string(number);
  CabinOf(train, cabin);
  if (!train.needHelpCabin.empty() || train.completedCabin.Get(cabin)) throw Refused{};
  train.needHelpCabin[cabin] = number;
  call.town.Private<TrainHelp>().asked[train.orderType] = call.Time(4);
  return {};
}

// Neighbours who are friends help after some minutes. Real players help by themselves.
void LetFriendsHelp(World& world, Town& town, Vo::OrderTrain& train)
{
  const int* asked = town.Private<TrainHelp>().asked.Get(train.orderType);
  const auto friends = Friends(world, town.userId()).All();
  const auto neighbour = std::ranges::find_if(friends, [](int id) { return !Store::IsPlayer(id); });
  if (!asked || train.needHelpCabin.empty() || neighbour == friends.end()) return;
  const std::string cabin = train.needHelpCabin.begin()->first;
  const int helped = *asked + untilFriendHelps;
  if (world.now() < helped || helped >= train.leftTime || train.completedCabin.Get(cabin)) return;
  LoadFor(train, cabin, world.CardFor(town.userId(), *neighbour));
}

void LetFriendsHelp(World& world, Town& town)
{
  for (const auto& [type, train] : town.state.orderTrainList) LetFriendsHelp(world, town, *train);
}

Reply GetTrains(const Call& call)
{
  if (call.Number(1) != call.town.userId()) return call.TownOf(1).state.orderTrainList;
  LetFriendsHelp(call.world, call.town);
  return call.town.state.orderTrainList;
}

// Returns the next train. The first slow train is there at once, for the beginner's guide. If the last train
// isn't finished, that one is returned. After a long pause the wait isn't longer than for the first train.
Reply FlushTrain(const Call& call)
{
  constexpr int untilNext = 3 * 3600;
  const int orderType = call.Number(1), now = call.Time(2);
  const auto& board = Orders::BoardOf(call.data(), orderType);
  const auto* item = board.buildingDefIds.size() > 1
                         ? call.data().Find(&Module_item_defConfig::itemDefId, board.buildingDefIds[1])
                         : nullptr;
  if (!item || call.town.state.profile->level < item->unlockLv) throw Refused{};
  LetFriendsHelp(call.world, call.town);  // the last train may have got its last wagon by that
  const Vo::OrderTrain* last = Trains::Find(call.town, orderType);
  if (last && !IsGone(call, *last, 2)) return *last;
  const auto* row = call.data().Find(&Vd_order_trainConfig::orderType, orderType);
  const int wait = row && (last || orderType != Trains::slowTrain) ? row->trainArriveTime : 0;
  const int over = !last ? 0 : IsFull(*last) ? last->rewardBackTime : last->leftTime;
  return Trains(call.data(), call.town).Call(orderType, std::max(now + wait, over + untilNext));
}

// Works only once, as a second call must not delay the train.
Reply Start(const Call& call)
{
  Vo::OrderTrain& train = TrainOf(call, call.town, 1, 2);
  if (!IsFull(train)) throw Refused{};
  if (train.rewardBackTime > 0) return {};
  const auto* row = call.data().Find(&Vd_order_trainConfig::orderId, train.orderId);
  train.arriveTime = train.leftTime = 0;
  train.rewardBackTime = call.Time(3) + (row ? row->rewardBackTime : 0);
  call.town.Did(MissionConditionType::FinishTrainOrder);
  return {};
}

Reply Claim(const Call& call)
{
  Vo::OrderTrain& train = TrainOf(call, call.town, 1, 2);
  const std::string cabin = std::to_string(call.Number(3));
  const int now = call.Time(4);
  const auto* reward = train.rewardCabin.Get(cabin);
  if (!reward || train.claimedReward.Get(cabin) || !IsFull(train) || train.rewardBackTime == 0 ||
      !call.HasPassed(train.rewardBackTime, 4)) {
    throw Refused{};
  }
  call.town.Stow(*reward);
  train.claimedReward[cabin] = now;
  return {};
}

Reply Skip(const Call& call)
{
  constexpr int arrival = 1, back = 2;
  Vo::OrderTrain& train = TrainOf(call, call.town, 1, 3);
  const auto& prices = Orders::BoardOf(call.data(), train.orderType).coolDownIds;
  const int kind = call.Number(2), now = call.Time(5);
  if (kind != arrival && kind != back) throw Refused{};
  const int left = (kind == arrival ? train.arriveTime : train.rewardBackTime) - now;
  if (left <= 0 || static_cast<int>(prices.size()) < kind) throw Refused{};
  call.town.PayToSkip(prices[kind - 1], left);
  if (kind == back) train.rewardBackTime = now;
  train.arriveTime -= left;
  train.leftTime -= left;
  return {};
}

int WagonsThatNeedHelp(const Town& town, int now)
{
  int count = 0;
  for (const auto& [type, train] : town.state.orderTrainList) {
    if (train->arriveTime > now || train->leftTime <= now) continue;
    for (const auto& [cabin, number] : train->needHelpCabin) count += !train->completedCabin.Get(cabin);
  }
  return count;
}

REGISTER HelpWanted{"wagons", WagonsThatNeedHelp};

REGISTER TownPart([](const GameData& data, Town& town, const TownSheet& sheet, int now) {
  if (const int wagon = sheet.Count("train")) Trains(data, town).CallForHelp(wagon, now);
});

REGISTER OnArrival{[](World& world, Town& town) {
  for (const auto& [type, train] : Removed(world.data, town.state.orderTrainList, &Vo::OrderTrain::orderId,
                                           &Vd_order_trainConfig::orderId)) {
    RunLogged("the next train of type " + type, [&, last = train] {
      Trains(world.data, town).Call(last->orderType, world.now());  // refused if no orders for it are left
      if (!IsFull(*last)) return;
      // The player has paid for what it brings back.
      for (const auto& [cabin, reward] : last->rewardCabin) {
        if (!last->claimedReward.Get(cabin)) town.Gain(reward);
      }
    });
  }
  LetFriendsHelp(world, town);
}};

REGISTER Answers{{"order.getTrainOrderVo", GetTrains},       {"order.commitTrainOrder", Commit},
                 {"order.helpCommitTrainOrder", HelpCommit}, {"order.setNeedHelpOrder", AskForHelp},
                 {"order.flushTrainOrder", FlushTrain},      {"order.startTrain", Start},
                 {"order.claimTrainReward", Claim},          {"order.skipTrainCooldown", Skip}};

}  // namespace
