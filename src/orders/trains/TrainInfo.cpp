#include "orders/trains/TrainInfo.h"

using Kel::Util;

TrainInfo::TrainInfo(const Ref<Object>& me)
    : tip(Util::Child(me, "Tips")),
      preview(Util::Child(me, "Preview")),
      order(Util::Child(me, "TrainOrder")),
      waitingReward(Util::Child(me, "WaitingReward")),
      reward(Util::Child(me, "TrainRewards")),
      blocks{&tip, &preview, &order, &waitingReward, &reward}
{
}

void TrainInfo::UpdateTrainInfo(const TrainOrderInfoPtr& info)
{
  trainInfo = info;
  if (!info || info->IsMove) return;
  const auto shown = [&]() -> TrainBlock* {
    switch (info->trainState()) {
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
  for (TrainBlock* const block : blocks) block->Show(block == shown);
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
  for (TrainBlock* const block : blocks) {
    if (block->isShown()) return block->Update();
  }
}

bool TrainInfo::IsHelp() const
{
  return order.info() && order.info()->isNeedAskFriendByTrain();
}
