/*
 * Draws the cell of one daily present and turns a tap on it into a SignIn event. UpdateData sets
 * everything from the record of the day, while a tap marks the cell as signed before the server
 * has answered. All cells share the flag SignClickWaiting in ActivityProxy, which blocks further
 * taps until SignInHandler clears it.
 */
#include "events/presents/SignInDataWrap.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "engine/sounds/SoundFX.h"
#include "events/presents/ActivityProxy.h"
#include "events/presents/SignInEvent.h"
#include "items/goods/ID.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "ui/tips/UITipHelper.h"

REFLECT(SignInDataWrap, DataWrapContentItem, bgnotodaybig, bgtoday, bgnotoday, Signed, todaysigned, daytxt,
        CustomIcon, ClickMe, PressMe)

void SignInDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  sData = data.As<SignInDataPtr>();
  object()->SetActive(static_cast<bool>(sData));
  if (!sData) return;
  constexpr int isLarge = 2, daysOfMonth = 30;
  const auto& row = *sData->config;
  // Just one of the three backgrounds is visible: today's goes before the large one, and the plain
  // one is for the rest.
  bgtoday->SetActive(sData->bToday);
  bgnotodaybig->SetActive(!sData->bToday && row.rare == isLarge);
  bgnotoday->SetActive(!sData->bToday && row.rare != isLarge);
  Signed->SetActive(sData->bSigned);
  todaysigned->SetActive(sData->bToday);
  Sparkle(sData->isWaiting());
  // Days start again at 1 after 30: index 30 gives 29 % 30 + 1 = 30, and index 31 gives 30 % 30 +
  // 1 = 1.
  daytxt->SetText(TextOf("activity_days", {(row.indexId - 1) % daysOfMonth + 1}));
  CustomIcon->SetSpriteName(ID::IIcon(sData->bonous.itemDefId), CustomIconSimpleAlign::Fit);
  CustomIcon->SetCountString(std::to_string(sData->bonous.count));
}

void SignInDataWrap::Sparkle(bool isWanted)
{
  // The old effect goes first, so a cell that is updated again doesn't collect several.
  EFX::Instance()->DestoryEFX(std::exchange(sparkles_, nullptr));
  if (!isWanted) return;
  constexpr float scale = 1.f / 320;
  sparkles_ =
      EFX::Instance()->Attach(FX::FX_anniu_denglulingjiang_A02, object(), {}, 0, {scale, scale, scale});
}

void SignInDataWrap::ClickMe(Object*)
{
  ActivityProxy* const holder = ActivityProxy::Instance();
  if (!sData || !sData->isWaiting() || holder->SignClickWaiting || !sData->bCanSign()) return;
  Signed->SetActive(true);
  Sparkle(false);
  SoundFX::Instance()->PlayFx(Sound::Sound_checkIn);
  // Set this before the broadcast, because the handler can clear it during that call. Set
  // afterwards, it could stay on and block all taps.
  holder->SignClickWaiting = true;
  Messenger::Broadcast(SignInEvent::SignIn, {sData});
}

void SignInDataWrap::PressMe(Object*, bool pressed)
{
  if (!sData) return;
  if (pressed) {
    UITipHelper::Instance()->ShowItemTip(object(), sData->bonous.itemDefId);
  } else {
    UITipHelper::Instance()->HideTip(object(), false, true);
  }
}
