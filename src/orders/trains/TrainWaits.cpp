/*
 * Fills the blocks for the times when no train stands at the station: a tip and two countdowns.
 * `UpdateCarbinInfo` stores the info, and `Update` works from it, asking the subclass through
 * `EndTime` and `Prices` what to count down to and what skipping costs. The button only sends a
 * message and leaves the countdown as it is. Parts that the layout lacks are skipped.
 */
#include "orders/trains/TrainWaits.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "items/goods/GemSpeedupProxy.h"
#include "items/town/UserDataManager.h"
#include "orders/trains/TrainOrderEvent.h"
#include "platform/base/Format.h"
#include "ui/lists/DataWrapAwardItem.h"
#include "ui/lists/GridList.h"
#include "ui/parts/CustomButton.h"

void TrainTip::UpdateCarbinInfo(const TrainOrderInfoPtr& info)
{
  TrainBlock::UpdateCarbinInfo(info);
  const int level = info->unlockLevel();
  // With an unlock level of 6, a player of level 5 sees the lock and one of level 6 doesn't.
  const bool isLocked = UserDataManager::Automatic()->UserLevel() < level;
  if (const auto lock = Kel::Util::Child(me, "Lock")) lock->SetActive(isLocked);
  if (Tips) Tips->SetText(isLocked ? TextOf("extensions_unlockLevel", {level}) : TextOf("train_none"));
}

TrainWait::TrainWait(const Ref<Object>& me, const char* caption, const char* textId)
    : TrainBlock(me),
      Label1(Part<Label>(caption)),
      Timer(Part<Label>("Timer")),
      CustomButton(Part<::CustomButton>("CustomButton"))
{
  if (Label1) Label1->SetText(TextOf(textId));
  if (CustomButton) CustomButton->successCallBack = [this](Object* go) { SkipSuccess(go); };
}

void TrainWait::Update()
{
  const bool isOwn = Session::Mode() == GameMode::Self;
  if (CustomButton) CustomButton->object()->SetActive(isOwn);
  const int now = ServerTime::Now();
  // Further calls within the same second stop here. Only the button's visibility is set before
  // that.
  if (!mInfo || mInfo->isEmpty() || oldRefreshTime == now) return;
  oldRefreshTime = now;
  const int left = ServerTime::Until(EndTime());
  // The block hides itself when less than a second is left, but it doesn't show itself again.
  if (left < 1) return Show(false);
  if (Timer) Timer->SetText(TimeStringFormat::Format(left, TimeStringFormat::Mode_Simple));
  if (!CustomButton || !isOwn) return;
  // The price depends on the seconds left, so it is worked out anew with each change of the
  // countdown.
  const int price = Prices().GetCost(left);
  CustomButton->ShowPriceOfWait(price);
  if (price > 0) CustomButton->SetBtnName(TextOf("train_immediate"));
}

void TrainWait::SkipSuccess(Object*)
{
  if (mInfo) Messenger::Broadcast(TrainOrderEvent::SkipTrainCoolDown, {mInfo});
}

TrainPreview::TrainPreview(const Ref<Object>& me)
    : TrainWait(me, "Label1", "train_next"), Rewards(Part<GridList>("Rewards"))
{
}

void TrainPreview::UpdateCarbinInfo(const TrainOrderInfoPtr& info)
{
  TrainWait::UpdateCarbinInfo(info);
  if (Rewards) Rewards->SetDatas(DataWrapAwardItem::Datas(info->needItems));
}

TrainWaitingReward::TrainWaitingReward(const Ref<Object>& me)
    : TrainWait(me, "Label", "train_rewards"), rewards_(Part<GridList>("Rewards"))
{
}

void TrainWaitingReward::UpdateCarbinInfo(const TrainOrderInfoPtr& info)
{
  TrainWait::UpdateCarbinInfo(info);
  if (rewards_) rewards_->SetDatas(DataWrapAwardItem::Datas(info->allRewards));
}
