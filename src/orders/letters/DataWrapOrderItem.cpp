/*
 * Draws one cell of the order board and reacts to clicks on it. `InitItem` looks up the parts,
 * `UpdateData` gives the cell its order, and `UpdateAttribute` takes messages meant for the cells
 * of the list. All changes of look go through `BackGroundChg`, which works from the order and the
 * mark `bSelect`. A click doesn't set that mark itself: it broadcasts the order, and the mark
 * changes when `UpdateAttribute` gets {1, order}.
 */
#include "orders/letters/DataWrapOrderItem.h"

#include "core/basics/ObjectUtility.h"
#include "core/news/Messenger.h"
#include "core/time/TimerWrap.h"
#include "engine/sounds/SoundFX.h"
#include "orders/letters/OrderEvent.h"
#include "platform/base/Random.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "platform/widgets/EventListener.h"
#include "ui/lists/DataWrapAwardItem.h"

REFLECT(DataWrapOrderItem, DataWrapContentItem, offset2, offset3)

void DataWrapOrderItem::InitItem()
{
  root_ = object()->Find("AnimaionRoot");
  WrapScrollViewParent = ObjectUtility::FindComponent<GridList>(root_, "WrapScrollViewParent");
  const auto part = [this](const char* name) { return ObjectUtility::FindGameObject(root_, name); };
  rest_ = part("Rest");
  restLabel_ = ObjectUtility::FindComponent<Label>(rest_, "Left");
  CompleteCheck = part("CompleteCheck");
  BounusCheck = part("BounusCheck");
  TimerUI = part("TimerUI");
  SelectTimerUI = part("SelectTimerUI");
  oBkgnd = part("oBkgnd");
  SelectBkgnd = part("SelectBkgnd");
  oBk3gnd = part("oBk3gnd");
  SelectBk3gnd = part("SelectBk3gnd");
  if (root_) {
    scaleAnim = ValueTween::Find(*root_, ValueTween::Kind::Scale);
    rotationAnim = ValueTween::Find(*root_, ValueTween::Kind::Rotation);
    alphaAnim = ValueTween::Find(*root_, ValueTween::Kind::Alpha);
  }
  EventListener::Get(*object())->onClick.AddOnce({this, &DataWrapOrderItem::onClickMe});
  const auto editorLabel = ObjectUtility::FindComponent<Label>(object(), "EditorLabel");
  if (editorLabel) editorLabel->SetText("");
}

void DataWrapOrderItem::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  orderData = data.As<NormalOrderInfoPtr>();
  // Without an order the parts stay as they were, and clicks and messages find nothing to work on.
  if (!orderData) return;
  const bool isResting = orderData->isCoolDown();
  BackGroundChg(isResting, bSelect);
  // The reward list is hidden while the place waits, so it isn't filled.
  if (isResting || !WrapScrollViewParent) return;
  const Args rewards = DataWrapAwardItem::Datas(orderData->clientCompleteRewardEntitys());
  WrapScrollViewParent->object()->localPosition = rewards.size() < 3 ? offset2 : offset3;
  WrapScrollViewParent->SetDatas(rewards);
}

// Exactly one of the six backgrounds is shown. A waiting, chosen order shows only `SelectTimerUI`;
// a ready one with two kinds of reward that isn't chosen shows only `oBkgnd`.
void DataWrapOrderItem::BackGroundChg(bool bShowTimer, bool bSel)
{
  // The server's list is enough here, as a bonus changes the amounts and not the number of kinds.
  const bool isFew = orderData && orderData->serverCompleteRewardEntitys.size() < 3;
  Show(TimerUI, bShowTimer && !bSel);
  Show(SelectTimerUI, bShowTimer && bSel);
  Show(rest_, bShowTimer);
  // Needs an order. The callers pass true for `bShowTimer` only after they have checked
  // `orderData`.
  if (bShowTimer) FollowRest();
  Show(WrapScrollViewParent, !bShowTimer);
  Show(oBkgnd, !bShowTimer && isFew && !bSel);
  Show(SelectBkgnd, !bShowTimer && isFew && bSel);
  Show(oBk3gnd, !bShowTimer && !isFew && !bSel);
  Show(SelectBk3gnd, !bShowTimer && !isFew && bSel);
  Show(BounusCheck, !bShowTimer && orderData && orderData->isBonusNow());
  Show(CompleteCheck, !bShowTimer && orderData && orderData->isMaterialFull());
}

void DataWrapOrderItem::FollowRest()
{
  // The timer belongs to the place on the board, not to one order. If it isn't running, the label
  // keeps its text.
  const std::string name = OrderEvent::GetOrderTimerName(orderData->position());
  if (TimerWrap::Instance()->HaveTimer(name))
    TimerWrap::Instance()->ListenToTimer(name, {this, &DataWrapOrderItem::UpdateTimer}, {},
                                         orderData->SecondsToRest());
}

void DataWrapOrderItem::UpdateTimer(int, const std::string& strSecs, const Args& param)
{
  const auto order = Arg<NormalOrderInfoPtr>(param, 0);
  // The cell may have got another order since it began to listen, so only ticks for the place it
  // shows now are written.
  if (restLabel_ && order && orderData && order->position() == orderData->position())
    restLabel_->SetText(strSecs);
}

void DataWrapOrderItem::UpdateAttribute(const Args& param)
{
  if (param.size() < 2 || !orderData) return;
  const int what = Arg<int>(param, 0);
  // Compares the objects, not the positions: a new object for the same place doesn't match.
  const bool isMine = Arg<NormalOrderInfoPtr>(param, 1) == orderData;
  if (what == 1) {
    // Cells with other orders lose their mark by the same message, so the old choice needs no
    // message of its own.
    bSelect = isMine;
    BackGroundChg(orderData->isCoolDown(), bSelect);
  } else if (what == 2 && isMine) {
    // Shows the waiting look at once, without asking the order whether it is cooling down.
    BackGroundChg(true, bSelect);
  } else if (what == 3 && alphaAnim) {
    // The delay grows along the list: with 0.05 seconds, the cell with index 3 starts after 0.15
    // seconds.
    alphaAnim->delay = static_cast<float>(RealIndex()) * Arg<float>(param, 1);
    alphaAnim->ResetToBeginning();
    alphaAnim->PlayForward();
  }
}

void DataWrapOrderItem::onClickMe(Object*)
{
  if (orderData) Messenger::Broadcast(OrderEvent::sOrderSelect, {orderData});
  const auto restart = [](const Ref<ValueTween>& tween) {
    if (!tween) return;
    tween->ResetToBeginning();
    tween->PlayForward();
  };
  restart(scaleAnim);
  // Sometimes mirrors the swing, so that from 0 to 5 becomes from 0 to -5. It stays mirrored until
  // the next change, and must be set before the restart to count for this click.
  if (rotationAnim && Random::Int(0, 2) == 1) {
    rotationAnim->from.z = -rotationAnim->from.z;
    rotationAnim->to.z = -rotationAnim->to.z;
  }
  restart(rotationAnim);
  SoundFX::Instance()->PlayFx(Sound::UI_ClickDeliverOrders);
}
