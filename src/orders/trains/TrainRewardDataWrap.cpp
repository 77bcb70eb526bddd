/*
 * Shows what a returned wagon brings, and turns a tap into an event that asks for the reward.
 * `UpdateData` sets the look from the record. `onReward` changes it at once, without waiting for
 * an answer, and the next `UpdateData` sets it from the record again.
 */
#include "orders/trains/TrainRewardDataWrap.h"

#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "orders/trains/TrainOrderEvent.h"
#include "platform/base/Reflection.h"
#include "platform/input/Collider.h"
#include "platform/widgets/EventListener.h"
#include "ui/parts/CustomIcon.h"

REFLECT(TrainRewardDataWrap, DataWrapContentItem, onReward)

void TrainRewardDataWrap::InitItem()
{
  const auto icon = object()->Find("CustomIcon");
  OK = object()->Find("OK");
  if (!icon) return;
  icon->localScale = sizeVec;
  CustomIcon = icon->Get<::CustomIcon>();
  EventListener::Get(*icon)->onClick += {this, &TrainRewardDataWrap::onReward};
}

void TrainRewardDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  mInfo = data.As<TrainCarbinInfoPtr>();
  if (!mInfo) return;
  const bool isClaimed = mInfo->isClaimedReward();
  if (OK) OK->SetActive(isClaimed);
  const EntityData* reward = mInfo->returnReward();
  if (CustomIcon && reward) {
    CustomIcon->SetSpriteName(ID::IIcon(reward->itemDefId), CustomIconSimpleAlign::MakePerfect);
    CustomIcon->SetCountString("X" + std::to_string(reward->count));
  }
  SetTouchable(!isClaimed && !mInfo->orderInfo.IsMove);
}

void TrainRewardDataWrap::SetTouchable(bool isTouchable) const
{
  // The icon may be missing, as `InitItem` ends early without it.
  const auto collider = CustomIcon ? CustomIcon->object()->Get<Collider>() : Ref<Collider>();
  if (collider) collider->SetEnabled(isTouchable);
}

// `Check` tells the player when a depot is full.
void TrainRewardDataWrap::onReward(Object*)
{
  const EntityData* reward = mInfo ? mInfo->returnReward() : nullptr;
  // `Check` comes last, so its message about a full depot doesn't appear where a tap has no effect
  // anyway.
  if (!reward || Session::Mode() == GameMode::Other || !EntityManager::Instance()->Check(*reward)) return;
  // Switched off before the event goes out, so that a second quick tap doesn't ask for the same
  // reward again.
  SetTouchable(false);
  if (OK) OK->SetActive(true);
  Messenger::Broadcast(TrainOrderEvent::ClaimTrainReward, {mInfo});
}
