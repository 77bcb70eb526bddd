/*
 * Chooses which of five blocks under a train's object is visible and hands the train's data to it.
 * UpdateTrainInfo picks the block from the state and IsMove, UpdateCarbinInfo refreshes only the
 * order block, and Update drives the block that is shown.
 */
#include "orders/trains/TrainInfo.h"

using Kel::Util;

// The list holds addresses of this object's own members, so a TrainInfo must stay where it was
// built.
TrainInfo::TrainInfo(const Ref<Object>& me)
    : me(me),
      LockTips(Util::Child(me, "Tips")),
      Preview(Util::Child(me, "Preview")),
      TrainOrders(Util::Child(me, "TrainOrder")),
      WaitingReward(Util::Child(me, "WaitingReward")),
      TrainRewards(Util::Child(me, "TrainRewards")),
      tip(LockTips),
      preview(Preview),
      order(TrainOrders),
      waitingReward(WaitingReward),
      reward(TrainRewards),
      blocks_{&tip, &preview, &order, &waitingReward, &reward}
{
}

void TrainInfo::UpdateTrainInfo(const TrainOrderInfoPtr& info)
{
  // Stores the new train and compares it with the one before. During a move the same train changes
  // nothing, but another one still picks its block.
  const bool isShown = std::exchange(trainInfo, info) == info;
  if (!info || (info->IsMove && isShown)) return;
  const auto shown = [&]() -> TrainBlock* {
    const TrainState state = info->trainState();
    const bool isBack = state == TrainState::Reward || state == TrainState::RewardComplete;
    // While it arrives or leaves, it is shown with its wagons.
    if (info->IsMove && isBack) return &reward;
    // RewardComplete gets here only when the train stands; a moving one took the branch above.
    if (info->IsMove) return &order;
    switch (state) {
      case TrainState::UnLock:
        return &tip;
      case TrainState::Preview:
        return &preview;
      case TrainState::ArrivingWaitingLoad:
      case TrainState::ArrivingLoadComplete:
      case TrainState::RewardComplete:
        return &order;
      case TrainState::ArrivingWaitingReward:
        return &waitingReward;
      case TrainState::Reward:
        return &reward;
      default:
        return nullptr;
    }
  }();
  for (TrainBlock* const block : blocks_) block->Show(block == shown);
  if (shown) shown->UpdateCarbinInfo(info);
}

void TrainInfo::UpdateCarbinInfo(const TrainOrderInfoPtr& info)
{
  if (!info->IsMove) order.UpdateCarbinInfo(info);
}

void TrainInfo::Align()
{
  order.Align();
  reward.Align();
}

void TrainInfo::Update()
{
  for (TrainBlock* const block : blocks_) {
    if (block->isShown()) return block->Update();
  }
}

bool TrainInfo::IsHelp() const
{
  return order.info() && order.info()->isNeedAskFriendByTrain();
}
