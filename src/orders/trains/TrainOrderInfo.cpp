/*
 * Works out how a train and its wagons stand from the server's record. The constructor turns the
 * record into wagons, needed goods and rewards once, while questions about loading, claiming and
 * helpers are answered from the shared `data` when they are asked. `trainState` joins those
 * answers with the server time, so a state can change without a new record or event. The red point
 * and the call for help build on that state.
 */
#include "orders/trains/TrainOrderInfo.h"

#include <algorithm>

#include "core/time/ServerTime.h"
#include "items/goods/GemSpeedupProxy.h"
#include "items/goods/ItemProxy.h"
#include "items/town/DataUtility.h"
#include "platform/base/Text.h"

namespace {

std::shared_ptr<SpeedupConfigInfo> PricesOf(const Vd_order_boardConfig& board, size_t place)
{
  return place < board.coolDownIds.size()
             ? GemSpeedupProxy::Instance()->GetGemSpeedupInfo(board.coolDownIds[place])
             : std::make_shared<SpeedupConfigInfo>(nullptr);
}

}  // namespace

TrainCarbinInfo::TrainCarbinInfo(const std::string& id, const Vo::CarbinOrder& order,
                                 TrainOrderInfo& torderInfo)
    : orderInfo(torderInfo),
      CarbinId(Text::ToNumber<int>(id).value_or(0)),
      costEntity(DataUtility::ConvertToEntityList(order.target)),
      rewardEntity(DataUtility::ConvertToEntityList(order.reward))
{
}

bool TrainCarbinInfo::isOk() const
{
  return std::ranges::all_of(costEntity, &EntityData::bOk);
}

bool TrainCarbinInfo::isComplete() const
{
  return orderInfo.data->completedCabin.Get(CarbinId) != nullptr;
}

bool TrainCarbinInfo::isCompleteByMe() const
{
  const int* by = orderInfo.data->completedCabin.Get(CarbinId);
  return by && *by == 1;
}

bool TrainCarbinInfo::isClaimedReward() const
{
  return orderInfo.data->claimedReward.Get(CarbinId) != nullptr;
}

bool TrainCarbinInfo::isAskedFriend() const
{
  // The wagon ids are the values of this map, not its keys, so it has to be searched.
  return std::ranges::any_of(orderInfo.data->needHelpCabin,
                             [this](const auto& asked) { return asked.second == CarbinId; });
}

std::shared_ptr<Vo::CarbinHelpInfo> TrainCarbinInfo::helpInfo() const
{
  if (!isComplete() || isCompleteByMe()) return nullptr;
  const auto* helper = orderInfo.data->helperInfo.Get(CarbinId);
  return helper ? *helper : nullptr;
}

const EntityData* TrainCarbinInfo::returnReward() const
{
  const EntityList& all = orderInfo.allRewards;
  // Ids start at 1 and the list at 0: with four rewards, wagon 4 reads index 3, while ids 0 and 5
  // give null.
  if (CarbinId < 1 || CarbinId > static_cast<int>(all.size())) return nullptr;
  const EntityData& reward = all[CarbinId - 1];
  return reward.count > 0 ? &reward : nullptr;
}

TrainOrderInfo::TrainOrderInfo(const Vd_order_trainConfig* tconfig, const Vd_order_boardConfig* bconfig,
                               std::shared_ptr<Vo::OrderTrain> serverData)
    : config(tconfig),
      board(bconfig),
      trainItemInfo(bconfig->buildingDefIds.size() > 1
                        ? ItemProxy::Automatic()->GetItemInfo(bconfig->buildingDefIds[1])
                        : nullptr),
      data(std::move(serverData)),
      skipTrainArrive(PricesOf(*bconfig, 0)),
      skipTrainAward(PricesOf(*bconfig, 1))
{
  // Without a record the lists stay empty. `serverData` was moved from above, so the body has to
  // use `data`.
  if (!data) return;
  for (const auto& [id, order] : data->cabin) {
    if (order) cabins_.push_back(std::make_shared<TrainCarbinInfo>(id, *order, *this));
  }
  for (const auto& cabin : cabins_)
    needItems.insert(needItems.end(), cabin->costEntity.begin(), cabin->costEntity.end());
  std::ranges::sort(cabins_, {}, [](const auto& cabin) { return cabin->CarbinId; });
  // Sorted by their keys as texts. A wagon without a reward keeps its place in the list.
  std::vector<std::pair<std::string, Vo::IntMap>> rewards(data->rewardCabin.begin(), data->rewardCabin.end());
  std::ranges::sort(
      rewards, {}, [](const auto& reward) -> const auto& { return reward.first; });
  for (const auto& [id, reward] : rewards) {
    allRewards.push_back(reward.empty() ? EntityData()
                                        : EntityData(reward.begin()->first, reward.begin()->second));
  }
}

std::vector<TrainCarbinInfoPtr> TrainOrderInfo::carbinInfo()
{
  std::vector<TrainCarbinInfoPtr> all;
  // These pointers share ownership of the train, so a wagon that is still held keeps its
  // `orderInfo` valid. If `cabins_` did the same, the train would own itself and never be freed.
  // `shared_from_this` needs a train that a `shared_ptr` owns already, so this can't be called in
  // the constructor.
  for (const auto& cabin : cabins_) all.emplace_back(shared_from_this(), cabin.get());
  return all;
}

int TrainOrderInfo::unlockLevel() const
{
  return trainItemInfo && trainItemInfo->itemDef ? trainItemInfo->itemDef->unlockLv : 0;
}

TrainState TrainOrderInfo::trainState() const
{
  if (!data) return TrainState::UnLock;
  const int now = ServerTime::Now();
  // The train counts as arrived one second early: with `arriveTime` 1000 it is in preview at 998,
  // but no longer at 999.
  if (now < data->arriveTime - 1) return TrainState::Preview;
  // A fully loaded train skips the check of `leftTime`, so it can't fall into `Leave`, however
  // late it is.
  if (!isOk()) return now < data->leftTime ? TrainState::ArrivingWaitingLoad : TrainState::Leave;
  // Zero means that no return time is set yet. This has to come before the comparison below, where
  // 0 would look like a train that is already back.
  if (data->rewardBackTime == 0) return TrainState::ArrivingLoadComplete;
  if (now < data->rewardBackTime) return TrainState::ArrivingWaitingReward;
  return isAllCarbinClaimed() ? TrainState::RewardComplete : TrainState::Reward;
}

bool TrainOrderInfo::isOk() const
{
  // A record without wagons counts as loaded, because `all_of` is true for an empty list.
  return data && std::ranges::all_of(cabins_, [](const auto& cabin) { return cabin->isComplete(); });
}

bool TrainOrderInfo::isAllCarbinClaimed() const
{
  return data && std::ranges::all_of(cabins_, [](const auto& cabin) { return cabin->isClaimedReward(); });
}

bool TrainOrderInfo::isNeedAskFriendByTrain() const
{
  if (!isSetAskedFriendByTrain() || !data->helperInfo.empty()) return false;
  for (const auto& [id, cabin] : data->needHelpCabin) {
    // One loaded wagon among the asked ones ends the call for help, even if others are still
    // empty.
    if (data->completedCabin.Get(cabin)) return false;
  }
  return trainState() == TrainState::ArrivingWaitingLoad;
}

bool TrainOrderInfo::hasLoadInStock() const
{
  return std::ranges::any_of(cabins_,
                             [](const auto& cabin) { return !cabin->isComplete() && cabin->isOk(); });
}

bool TrainOrderInfo::IsVisTrainRedPoint() const
{
  const TrainState state = trainState();
  return state == TrainState::Reward || (state == TrainState::ArrivingWaitingLoad && hasLoadInStock());
}
