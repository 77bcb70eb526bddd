/*
 * Runs a countdown above a thing on the map and offers to end the wait for gems. Begin stores the
 * target, end time and callback; from then on LateUpdate follows the target and rewrites time and
 * price when the whole second changes. ShowPrice makes the button visible for a while, and
 * OnSpeedUp hands the last price shown to the callback. Recycle clears the target, which marks the
 * view as free.
 */
#include "building/SpeedUpUI.h"

#include <algorithm>

#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "items/goods/GemSpeedupProxy.h"
#include "map/things/ThingCtrller.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/Overhead.h"
#include "ui/tips/UIAnimationHelper.h"

REFLECT(SpeedUpUI, Component, m_LBTime, m_BtnSpeedUp, OnSpeedUp)

void SpeedUpUI::Begin(const Ref<Object>& over, int end, int id, const Delegate<void(int price)>& onSpeedUp)
{
  target_ = over;
  endTime_ = end;
  speedUpId_ = id;
  speedUp_ = onSpeedUp;
  // The time left is clamped to 0 or more, so -1 never matches it and a reused view gets its new
  // time and price at once.
  shownSeconds_ = -1;
  hidesPriceAt_ = 0;
  m_BtnSpeedUp->SetBActive(false);
  object()->SetActive(true);
  LateUpdate();
}

void SpeedUpUI::Recycle()
{
  target_ = {};
  speedUp_ = {};
  object()->SetActive(false);
}

void SpeedUpUI::ShowPrice()
{
  constexpr float seconds = 4;  // as long as a second tap can pay
  if (!speedUp_) return;
  hidesPriceAt_ = Clock::realTime + seconds;
  m_BtnSpeedUp->SetBActive(true);
}

void SpeedUpUI::LateUpdate()
{
  const auto thing = target_ ? target_->Get<ThingCtrller>() : Ref<ThingCtrller>();
  // A target that is gone, or has no ThingCtrller, ends the countdown here.
  if (!thing) return Recycle();
  const float scale = UIAnimationHelper::Instance()->GetCurrentUIScale();
  object()->localScale = {scale, scale, 1};
  Overhead::Place(*object(), thing->GetTopScreenPosByGrid().xy());
  const int left = std::max(ServerTime::Until(endTime_), 0);
  if (std::exchange(shownSeconds_, left) != left) ShowTime();
  // The button stays while a finger rests on it, and then long enough for a second tap.
  if (Ui::IsHeld(*m_BtnSpeedUp->object())) ShowPrice();
  const bool isWanted = Clock::realTime < hidesPriceAt_;
  if (m_BtnSpeedUp->bActive() != isWanted) m_BtnSpeedUp->SetBActive(isWanted);
}

void SpeedUpUI::ShowTime()
{
  m_LBTime->SetText(TimeStringFormat::FormatCDTime(shownSeconds_));
  price_ = GemSpeedupProxy::Instance()->GetGemSpeedupInfo(speedUpId_)->GetCost(shownSeconds_);
  m_BtnSpeedUp->ShowPriceOfWait(price_);
}

// The button has taken the gems already.
void SpeedUpUI::OnSpeedUp(Object*)
{
  if (speedUp_) speedUp_(price_);
}
