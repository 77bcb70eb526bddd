/*
 * Shows one order board and turns taps on it into events, while the listeners do the delivering
 * and refusing. Opening stores the board and fills the list. Refreshes start from `mOrderData`,
 * which looks up the order at `selectPosition`. The window keeps a place and not an order, so a
 * new order on that place appears without a new choice. `UpdateOrderView` redraws the details,
 * buttons and timer, and `UpdateBonus` has to be called beside it. `InitPanel` must run first, as
 * it finds the widgets and sets the callbacks.
 */
#include "orders/letters/OrderPanel.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/constants.h"
#include "core/basics/ObjectUtility.h"
#include "core/basics/Util.h"
#include "core/news/Messenger.h"
#include "core/time/TimerWrap.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "items/town/UserDataManager.h"
#include "orders/letters/OrderCoolComponent.h"
#include "orders/letters/OrderDetailComponent.h"
#include "orders/letters/OrderEvent.h"
#include "orders/letters/OrderProxy.h"
#include "orders/letters/TrackProxy.h"
#include "platform/base/Reflection.h"
#include "platform/device/Preferences.h"
#include "platform/scene/Show.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Ui.h"
#include "ui/dialogs/MaterialRows.h"

REFLECT(OrderPanel, UIBasePanel, ItemDisplayGapTime, useTips, SelectOrder, FlashPositionOrder,
        SuccessFinishOrder)

using Kel::Util;

OrderPanel::OrderPanel() = default;
OrderPanel::~OrderPanel() = default;

bool OrderPanel::DisableOrderUseTips()
{
  // A key that was never stored reads as 0, so the hints stay on until
  // `SetDisableOrderUseTips(true)` has stored a 1.
  return Preferences::GetInt(DisableOrderUseTipsKey, 0) == 1;
}

void OrderPanel::SetDisableOrderUseTips(bool isDisabled)
{
  Preferences::SetInt(DisableOrderUseTipsKey, isDisabled);
}

bool OrderPanel::CheckDeleteBtnState()
{
  const auto* constants = ConfigManager::Find<Vd_gameConfig>();
  // Without constants the button is allowed. The unlock level itself is enough: with
  // `orderTearUnlockLv` at 5, level 4 gives false and level 5 gives true.
  return !constants || UserDataManager::Automatic()->UserLevel() >= constants->orderTearUnlockLv;
}

void OrderPanel::InitPanel()
{
  UIBasePanel::InitPanel();
  CenterAnchor = ObjectUtility::FindGameObject(object(), "CenterAnchor");
  // Everything below stays unset if the anchor is missing, which is why the other methods check
  // the widgets and components before they use them.
  if (!CenterAnchor) return;
  LeftScrollView = Util::Get<GridList>(CenterAnchor, "LeftScrollView");
  DeleteBtn = Util::Get<CustomButton>(CenterAnchor, "DeleteBtn");
  CompleteBtn = Util::Get<CustomButton>(CenterAnchor, "CompleteBtn");
  completeAnim_ = Util::Get<IceScalingAnimator>(CenterAnchor, "CompleteBtn");
  Bonus = CenterAnchor->Find("CompleteBtn/Bonus");
  TrackTimer = CenterAnchor->Find("CompleteBtn/TrackTimer");
  pay_ = CenterAnchor->Find("CompleteBtn/Pay");
  if (CompleteBtn) CompleteBtn->successCallBack = {this, &OrderPanel::FinishOrder};
  if (DeleteBtn) DeleteBtn->successCallBack = {this, &OrderPanel::AskToTear};
  mcool = std::make_unique<OrderCoolComponent>(CenterAnchor->Find("OrderCool"));
  mdetail = std::make_unique<OrderDetailComponent>(CenterAnchor->Find("OrderDetail"), useTips);
  Show(useTips, false);
  On(OrderEvent::ButtonRedHint, &OrderPanel::UpdateBtns);
}

void OrderPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  if (CompleteBtn) Ui::ShowsNew(*CompleteBtn->object());  // it gives away what the letter asks for
  mBoardInfo = Arg<OrderBoardInfoPtr>(args, 0);
  if (!mBoardInfo) return;
  const auto& orders = mBoardInfo->orders;
  if (LeftScrollView) LeftScrollView->SetDatas(Args(orders.begin(), orders.end()));
  // A choice from an earlier opening is kept. `mOrderData` falls back to the first order if the
  // board has none on that place.
  if (selectPosition == -1 && !orders.empty()) selectPosition = orders.front()->position();
  SelectOrder({});
  RefreshOpenAnim();
  SoundFX::Instance()->PlayFx(Sound::UI_ClickDeliver);
}

// The orders appear one after another.
void OrderPanel::RefreshOpenAnim()
{
  if (LeftScrollView) LeftScrollView->UpdateAttribute({3, ItemDisplayGapTime});
}

NormalOrderInfoPtr OrderPanel::mOrderData() const
{
  if (!mBoardInfo || mBoardInfo->orders.empty()) return nullptr;
  const auto chosen = mBoardInfo->At(selectPosition);
  return chosen ? chosen : mBoardInfo->orders.front();
}

// With no order in the arguments it keeps the chosen place and just redraws, which `OnOpen` and
// `FlashPositionOrder` rely on.
void OrderPanel::SelectOrder(const Args& args)
{
  const auto order = Arg<NormalOrderInfoPtr>(args, 0);
  if (order) selectPosition = order->position();
  UpdateOrderView();
  UpdateBonus();
  const auto chosen = mOrderData();
  if (LeftScrollView && chosen) LeftScrollView->UpdateAttribute({1, chosen});
}

// Ignores the orders of houses: they are on boards of their own.
void OrderPanel::FlashPositionOrder(const Args& args)
{
  // The list is wrapped as a single argument. Its first order stands for the whole list when the
  // board is compared, and an empty list is ignored.
  const Args orders = Arg<Args>(args, 0);
  const auto first = Arg<NormalOrderInfoPtr>(orders, 0);
  if (!first || first->boardInfo() != mBoardInfo) return;
  // Must be read before `SelectOrder`, which updates the wait view. Visible before and hidden
  // afterwards means that the chosen order has stopped resting.
  const bool wasResting = mcool && mcool->me && mcool->me->activeSelf();
  if (LeftScrollView) LeftScrollView->SetDatas(orders);
  SelectOrder({});
  // The button that sends the new letter's goods comes to the place where the one for gems was.
  if (wasResting && !mcool->me->activeSelf() && CompleteBtn) Ui::ShowsNew(*CompleteBtn->object());
}

void OrderPanel::UpdateOrderView()
{
  const auto order = mOrderData();
  if (mcool) mcool->UpdateOrderData(order);
  if (mdetail) mdetail->UpdateOrderData(order);
  UpdateBtns();
  UpdateTrackTimer();
}

void OrderPanel::UpdateBtns()
{
  const auto order = mOrderData();
  const bool isThere = order && !order->isCoolDown();
  const bool isAtHome = mBoardInfo && mBoardInfo->TrackArriveTime < 1;
  if (CompleteBtn) {
    CompleteBtn->SetUsable(isAtHome ? "" : "order_hint_truckAway");
    CompleteBtn->SetBActive(isThere);
  }
  // As long as the truck has coins on board, the button takes these.
  const bool hasPay = OrderProxy::Instance()->HasRewardOnTruck();
  Show(pay_, hasPay);
  const auto label = TrackTimer ? TrackTimer->Get<Label>() : Ref<Label>();
  if (label && !TimerWrap::Instance()->HaveTimer(OrderEvent::TrackTimerName))
    label->SetText(TextOf(hasPay ? "order_button_pay" : "order_button_delivery"));
  // Taking the pay needs no goods, so the list of needed materials is empty in that case.
  if (CompleteBtn && order)
    MaterialRows::SetColor(*CompleteBtn->object(), hasPay ? EntityList() : order->needMaterialEntitys);
  if (completeAnim_) {
    const bool isReady = isAtHome && isThere && order->isMaterialFull();
    // Plays or stops on a change of state alone, so that frequent refreshes don't restart a
    // running animation.
    if (isReady != completeAnim_->IsPlaying()) isReady ? (void)completeAnim_->Play() : completeAnim_->Stop();
    if (!isReady) completeAnim_->ResetToStaticState();
  }
  if (DeleteBtn) {
    DeleteBtn->SetBtnEnable(isThere);
    DeleteBtn->SetBActive(isThere && CheckDeleteBtnState());
  }
}

// While the truck is away, the button shows when it will be back. Otherwise `UpdateBtns` writes what a tap
// does.
void OrderPanel::UpdateTrackTimer()
{
  const auto order = mOrderData();
  // The label stays visible without a timer, because `UpdateBtns` puts the pay or delivery text
  // into it.
  Show(TrackTimer, order && !order->isCoolDown());
  if (TimerWrap::Instance()->HaveTimer(OrderEvent::TrackTimerName))
    TimerWrap::Instance()->ListenToTimer(OrderEvent::TrackTimerName, {this, &OrderPanel::UpdateTimer},
                                         {this, &OrderPanel::EndTimer}, OrderEvent::TrackTime);
}

void OrderPanel::SuccessFinishOrder()
{
  const auto truck = TrackProxy::Instance()->GetTruck();
  SoundFX::Instance()->PlayFx(Sound::Sound_TruckStart, truck);
  UpdateTrackTimer();
  UpdateBonus();
  UpdateBtns();
}

void OrderPanel::UpdateTimer(int, const std::string& strSecs, const Args&)
{
  const auto label = TrackTimer ? TrackTimer->Get<Label>() : Ref<Label>();
  if (label) label->SetText(strSecs);
}

void OrderPanel::EndTimer(const Args&)
{
  UpdateTrackTimer();
  UpdateBtns();
}

// Shows how many orders are left until the one that gives more.
void OrderPanel::UpdateBonus()
{
  const auto order = mOrderData();
  if (!Bonus || !order) return;
  const bool isThere = !order->isCoolDown();
  Show(Bonus->Find("DoubleCheck"), order->isBonusNow());
  // At most one of the three marks is shown. A progress of 2 shows `Bonus2` and hides the others,
  // and a progress of 0 shows none.
  for (int step = 1; step <= 3; step++) {
    Show(Bonus->Find("Bonus" + std::to_string(step)), isThere && step == order->BonusProgress());
  }
  Show(Bonus, isThere);
}

bool OrderPanel::IsFree(const NormalOrderInfoPtr& order) const
{
  if (order && order->isInSendingMsg) Tell::Message("order_hint_waitLoading");
  return order && !order->isInSendingMsg;
}

void OrderPanel::FinishOrder(Object*)
{
  // This tap takes the pay, and the next one sends the goods. A double tap must not do both.
  if (OrderProxy::Instance()->HasRewardOnTruck()) Ui::ShowsNew(*CompleteBtn->object());
  const auto order = mOrderData();
  // The same event goes out for pay and for goods. Its listeners have to tell the two apart.
  if (IsFree(order)) Messenger::Broadcast(OrderEvent::sFinishOrder, {order});
}

void OrderPanel::AskToTear(Object*)
{
  const auto order = mOrderData();
  if (!IsFree(order)) return;
  // The callback keeps the order that the player was asked about, so `TearOrder` can compare it
  // with the one chosen by then.
  Tell::AskToLose("order_tear_ask", "order_tear_yes", "order_tear_no",
                  {this, [this, order] { TearOrder(order); }});
}

// While the question was open, the order may have been replaced.
void OrderPanel::TearOrder(const NormalOrderInfoPtr& order)
{
  // Compares the objects and not the places, as an order from the server becomes a new object even
  // on the same place. `IsFree` comes last, so that its message appears for an order that is still
  // the chosen one.
  if (order != mOrderData() || order->isCoolDown() || !IsFree(order)) return;
  SoundFX::Instance()->PlayFx(Sound::Sound_delete);
  Messenger::Broadcast(OrderEvent::sTearOrder, {order});
  UpdateOrderView();
  if (LeftScrollView) LeftScrollView->UpdateAttribute({2, order});
  UpdateBonus();
}
