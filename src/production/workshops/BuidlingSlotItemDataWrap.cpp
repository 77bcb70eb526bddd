/*
 * Draws one slot of a workshop and sends the tap on its button as an event. UpdateData sets every
 * part anew from the slot's state, its product and the price of unlocking. For the first product
 * it also starts ShowTimer, whose ticks pass through TimerUpdate and renew both the time and the
 * price.
 */
#include "production/workshops/BuidlingSlotItemDataWrap.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "core/time/TimerWrap.h"
#include "engine/sounds/SoundFX.h"
#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "production/making/BuildingWorkmenEvent.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "ui/motion/EFX.h"

REFLECT(BuidlingSlotItemDataWrap, DataWrapContentItem, Icon, Timer, Background, SkipBtn, Tip, TimerLabel,
        Clock)

void BuidlingSlotItemDataWrap::InitItem()
{
  SkipBtn->successCallBack = {this, &BuidlingSlotItemDataWrap::SkipBtnClick};
}

void BuidlingSlotItemDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  info = data.As<SlotPtr>();
  const auto workshop = info ? info->workmenInfo() : nullptr;
  // Without a slot or its workshop the cell keeps what it showed before.
  if (!workshop) return;
  ShowArrival();
  const SlotState state = info->slotState();
  const SlotProducePtr product = info->workingProduce();
  const bool isFirst = mIndex == 0, isLocked = state == SlotState::Lock;
  const auto show = [](const auto& part, bool isShown) {
    if (part) part->SetActive(isShown);
  };
  Icon->object()->SetActive(product != nullptr);
  if (product) Icon->SetSpriteName(ID::IIcon(product->produceConfig->iconEntity.itemDefId));
  show(Timer, isFirst && product);
  show(Clock, !isFirst && product && workshop->slotQueue->AreSideBySide());
  // The next locked slot can be bought. Its price is below the text.
  const EntityData* const price = isLocked ? workshop->currentUnlockEntity() : nullptr;
  // A locked slot without a price shows no background, text or button.
  show(Background, !isLocked || price);
  constexpr float abovePrice = 26;
  Tip->object()->SetActive(state == SlotState::Idle || price);
  // The height is set in both cases, because the cell may have shown a price before.
  Tip->object()->localPosition.y = price ? abovePrice : 0;
  Tip->SetText(TextOf(price ? "machine_slot_more" : "machine_goods_empty"));
  // A locked slot can be bought at any place of the list; only the first product can be finished for gems.
  SkipBtn->SetBActive(price || (isFirst && product && product->produceInfo()));
  // This price is fixed. That of the first product depends on the time left, so it is set through
  // ShowTimer instead.
  if (price) SkipBtn->ShowPriceOfWait(price->count);
  if (isFirst && product) ShowTimer();
}

void BuidlingSlotItemDataWrap::ShowArrival()
{
  // The flag is cleared while it is read, so the sound and the effect come once, however often the
  // cell is updated.
  if (!std::exchange(info->needAddEFX, false)) return;
  SoundFX::Instance()->PlayFx(Sound::Sound_MakeProduct);
  EFX::Instance()->Attach(object(), FX::EF_gongjushengchan);
}

// Uses the slot's own countdown, if there is one.
void BuidlingSlotItemDataWrap::ShowTimer()
{
  const int left = ServerTime::Until(info->workingProduce()->endTime);
  // Fills in the text and the price at once, without waiting for the first tick. The empty
  // arguments pass the slot check in TimerUpdate.
  TimerUpdate(left, TimeStringFormat::Format(left, TimeStringFormat::Mode_Simple), {});
  const std::string name = BuildingWorkmenEvent::GetWorkmenSlotTimerName(info);
  if (TimerWrap::Instance()->HaveTimer(name))
    TimerWrap::Instance()->ListenToTimer(name, {this, &BuidlingSlotItemDataWrap::TimerUpdate}, {}, 0);
}

void BuidlingSlotItemDataWrap::UpdateSkipCoolMoney()
{
  const auto workshop = info ? info->workmenInfo() : nullptr;
  const SlotProducePtr product = workshop && mIndex == 0 ? info->workingProduce() : nullptr;
  // The cost is worked out again from the seconds left at each tick, and only for the first slot
  // of the list.
  if (product) SkipBtn->ShowPriceOfWait(workshop->speedProduce->GetCost(ServerTime::Until(product->endTime)));
}

void BuidlingSlotItemDataWrap::TimerUpdate(int, const std::string& strLeftSeconds, const Args& param)
{
  // The cell may have been given another slot since it began to listen, so a tick that names a
  // different slot is dropped.
  if (!param.empty() && Arg<SlotPtr>(param, 0) != info) return;
  TimerLabel->SetText(strLeftSeconds);
  UpdateSkipCoolMoney();
}

// Hide the button at once, so that the player can't pay twice.
void BuidlingSlotItemDataWrap::SkipBtnClick(Object*)
{
  SkipBtn->SetBActive(false);
  // The state at the moment of the tap decides between unlocking and finishing. The button stays
  // hidden until UpdateData shows it again.
  const bool isLocked = info->slotState() == SlotState::Lock;
  Messenger::Broadcast(isLocked ? BuildingWorkmenEvent::UnlockSlot : BuildingWorkmenEvent::SkipProduceTime,
                       {info});
}
