/*
 * Chooses the animation of one wagon from the state of its order and its own goods. UpdateData
 * stores the wagon's data, sets its depth and starts the idle animation; after that,
 * UpdateAttribute receives the commands of the train. bFull is asked whenever an idle or move
 * animation starts, so a change in the data becomes visible only with the next such command.
 */
#include "orders/trains/TrainBodyCtrller.h"

#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "render/SkeletonAnimationPlayer.h"

REFLECT(TrainBodyCtrller, DataWrapContentItem)

// Each wagon lies slightly behind the one before it.
void TrainBodyCtrller::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  myInfo = data.As<TrainCarbinInfoPtr>();
  if (!myInfo) return;
  const std::string prefix = "children_", &name = object()->name;
  const auto number =
      name.starts_with(prefix) ? Text::ToNumber<int>(name.substr(prefix.size())) : std::nullopt;
  // The wagon children_4 gets 4 * 0.5 = 2, divided by 1000 or 100: z is 0.002 with the new depth
  // and 0.02 without. A name without a number leaves z unchanged.
  if (number)
    object()->localPosition.z = static_cast<float>(*number) * 0.5f / (myInfo->useNewDepth ? 1000 : 100);
  Idle();
}

bool TrainBodyCtrller::bFull() const
{
  if (!myInfo) return false;
  switch (myInfo->orderInfo.trainState()) {
    case TrainState::Reward:
      // On the way back the wagon holds its reward, so it counts as full until that is claimed. In
      // the other states it is full once its goods are loaded.
      return !myInfo->isClaimedReward();
    case TrainState::RewardComplete:
      return false;
    default:
      return myInfo->isComplete();
  }
}

void TrainBodyCtrller::Idle()
{
  SkeletonAnimationWrap::Play(object(), bFull() ? idle_full : idle_empty, "default", 0, false, {}, true);
}

void TrainBodyCtrller::Move()
{
  SkeletonAnimationWrap::Play(object(), bFull() ? move_full : move_empty, "default", 0, true, {}, true);
}

void TrainBodyCtrller::Fill()
{
  const auto end = [this](const SkeletonAnimationPlayer::Request&) { FillEnd(); };
  // Plays once; the callback then returns to idle, where bFull picks the picture again.
  SkeletonAnimationWrap::Play(object(), fill, "default", 1, true, {this, end}, true);
}

void TrainBodyCtrller::UpdateAttribute(const Args& params)
{
  const auto command = Arg<std::string>(params, 0);
  // Without data or without a number in the command this is false, so a command for one wagon is
  // then ignored.
  const bool isMine = myInfo && params.size() > 1 && params[1].As<int>(-1) == myInfo->CarbinId;
  if (command == "Move") Move();
  if (command == "Idle" || (command == "ClaimReward" && isMine)) Idle();
  if (command == "Fill" && isMine) Fill();
}
