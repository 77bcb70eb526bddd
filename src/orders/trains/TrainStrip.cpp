/*
 * Makes a train in the window copy the drive of its twin on the map. `Update` takes over the
 * position of `trainAni`, and switches the fire and the wheels when the movement starts or stops.
 * `TrainOrder` adds the countdown to the departure and the tip that is shown while the head is
 * pressed.
 */
#include "orders/trains/TrainStrip.h"

#include "config/TextOf.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "orders/trains/TrainCtrllerProxy.h"
#include "orders/trains/TrainHeadTipPrefab.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/EventListener.h"
#include "ui/lists/GridList.h"
#include "ui/tips/UITipHelper.h"

TrainStrip::TrainStrip(const Ref<Object>& me) : TrainBlock(me)
{
  if (!me) return;
  cabins_ = me->Get<GridList>();
  for (const auto& tween : me->GetInChildren<ValueTween>()) {
    if (tween->kind == ValueTween::Kind::Rotation) wheels_.push_back(tween);
  }
  yan = me->Find("TrainHead/Fire");
  if (yan) yan->SetActive(false);
}

void TrainStrip::UpdateCarbinInfo(const TrainOrderInfoPtr& info)
{
  TrainBlock::UpdateCarbinInfo(info);
  trainAni = TrainCtrllerProxy::Automatic()->GetTrainAni(info->boardId());
  if (info->isEmpty() || !cabins_) return;
  const auto cabins = info->carbinInfo();
  cabins_->SetDatas(Args(cabins.begin(), cabins.end()));
}

// After entering a town, the window may be opened before the train on the map is loaded.
void TrainStrip::Align()
{
  if (!trainAni && info()) trainAni = TrainCtrllerProxy::Automatic()->GetTrainAni(info()->boardId());
  // Without a train on the map the strip rests at the zero position.
  if (me) me->localPosition = trainAni ? trainAni->localPosition : Vec3();
}

void TrainStrip::Update()
{
  // Compared before `Align`, which makes both positions equal; afterwards the train would always
  // seem to stand still.
  const bool isMoving = trainAni && me->localPosition != trainAni->localPosition;
  Align();
  if (isMoving != isDriving_) Drive(isMoving);
}

void TrainStrip::Drive(bool isMoving)
{
  isDriving_ = isMoving;
  if (yan) yan->SetActive(isMoving);
  for (const auto& wheel : wheels_) wheel->SetEnabled(isMoving);
}

TrainOrder::TrainOrder(const Ref<Object>& me)
    : TrainStrip(me),
      TrainHead(Kel::Util::Child(me, "TrainHead")),
      tip_(Part<TrainHeadTipPrefab>("TrainHead")),
      Timer(Part<Label>("Timer/Timer")),
      TimerParent(Kel::Util::Child(me, "Timer"))
{
  if (const auto label = Part<Label>("Timer/Label")) label->SetText(TextOf("train_staytime"));
  if (TrainHead)
    EventListener::Get(*TrainHead)->onPress += [this](Object* go, bool state) { TrainHeadPress(go, state); };
}

void TrainOrder::Update()
{
  TrainStrip::Update();
  const int left = info() && !info()->isEmpty() ? ServerTime::Until(info()->data->leftTime) : 0;
  // A fully loaded train hides the countdown even before `leftTime`.
  const bool isWaiting = left > 0 && !info()->isOk();
  if (TimerParent && TimerParent->activeSelf() != isWaiting) TimerParent->SetActive(isWaiting);
  // The text is set when the second changes: if 65 is shown already, further frames with 65 end
  // here. The exchange has to stay last in the condition, so that `shownSeconds_` changes only
  // together with the label.
  if (!Timer || !isWaiting || std::exchange(shownSeconds_, left) == left) return;
  Timer->SetText(TimeStringFormat::Format(left, TimeStringFormat::Mode_Simple));
}

void TrainOrder::TrainHeadPress(Object*, bool state)
{
  if (!tip_ || !info()) return;
  // A release hides the tip and ends here, before a new one is made.
  if (!state) return UITipHelper::Instance()->HideTip(TrainHead, false, true);
  const auto shown =
      UITipHelper::Instance()->ShowTip(TrainHead, offVector, tip_->TrainHeadPrefab, false, false, true);
  if (shown) tip_->UpdateTipInfo(shown->TipObject, info());
}
