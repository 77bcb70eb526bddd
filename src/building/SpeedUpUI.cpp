#include "building/SpeedUpUI.h"

#include <algorithm>

#include "core/ServerTime.h"
#include "core/TimeStringFormat.h"
#include "items/GemSpeedupProxy.h"
#include "map/ThingCtrller.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "ui/Overhead.h"
#include "ui/UIAnimationHelper.h"

REFLECT(SpeedUpUI, Component, m_LBTime, m_BtnSpeedUp, OnSpeedUp)

void SpeedUpUI::Begin(const Ref<Object>& over, int end, int id, const Delegate<void(int price)>& onSpeedUp)
{
  target = over;
  endTime = end;
  speedUpId = id;
  speedUp = onSpeedUp;
  shownSeconds = -1;
  hidesPriceAt = 0;
  m_BtnSpeedUp->object()->SetActive(false);
  object()->SetActive(true);
  LateUpdate();
}

void SpeedUpUI::Recycle()
{
  target = {};
  speedUp = {};
  object()->SetActive(false);
}

void SpeedUpUI::ShowPrice()
{
  constexpr float seconds = 3;
  if (!speedUp) return;
  hidesPriceAt = static_cast<float>(Clock::realTime) + seconds;
  m_BtnSpeedUp->object()->SetActive(true);
}

void SpeedUpUI::LateUpdate()
{
  const auto thing = target ? target->Get<ThingCtrller>() : Ref<ThingCtrller>();
  if (!thing) return Recycle();
  const float scale = UIAnimationHelper::Instance()->GetCurrentUIScale();
  object()->localScale = {scale, scale, 1};
  Overhead::Place(*object(), thing->GetTopScreenPosByGrid().xy());
  if (Clock::realTime > hidesPriceAt) m_BtnSpeedUp->object()->SetActive(false);
  const int left = std::max(ServerTime::Until(endTime), 0);
  if (left == shownSeconds) return;
  shownSeconds = left;
  price = GemSpeedupProxy::Instance()->GetGemSpeedupInfo(speedUpId)->GetCost(left);
  m_LBTime->SetText(TimeStringFormat::FormatCDTime(left));
  m_BtnSpeedUp->SetNeedMoney(price);
}

// The button has taken the gems already.
void SpeedUpUI::OnSpeedUp(Object*)
{
  if (speedUp) speedUp(price);
}
