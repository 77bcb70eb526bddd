/*
 * Draws one tab and reports a tap on it. UpdateData brings the tab's own entry and UpdateAttribute
 * the selected one, and after either of them UpdateState compares the two. A tap only broadcasts
 * the entry; the highlight changes when UpdateAttribute brings the new selection.
 */
#include "events/presents/IconItemDataWrap.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "engine/sounds/SoundFX.h"
#include "events/presents/SignInEvent.h"
#include "platform/base/Reflection.h"

REFLECT(IconItemDataWrap, DataWrapContentItem, title, noselectbg, selectbg, hint, Icon, OPTIONAL(scaleAnim))

void IconItemDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  aData = data.As<ActivityDataPtr>();
  if (aData) {
    title->SetText(TextOf(aData->Title));
    Icon->spriteName = aData->IconPath();
    Icon->MakePixelPerfect();
  }
  UpdateState();
}

void IconItemDataWrap::UpdateAttribute(const Args& params)
{
  mSelectData = Arg<ActivityDataPtr>(params, 0);
  UpdateState();
}

void IconItemDataWrap::UpdateState()
{
  // Without the first check, a tab with no entry would look selected while nothing is selected.
  const bool isSelected = aData && aData == mSelectData;
  selectbg->SetActive(isSelected);
  noselectbg->SetActive(aData && !isSelected);
  hint->SetActive(bHint());
}

bool IconItemDataWrap::bHint() const
{
  if (!aData) return false;
  // Recharge entries carry their own flag. The others ask their sign-in data, and without such
  // data there is no hint.
  return aData->Type == ActivityType::RechargeRewards ? aData->IsHint
                                                      : aData->signIn && aData->signIn->isWaiting();
}

void IconItemDataWrap::onClick(Object* go)
{
  DataWrapContentItem::onClick(go);
  SoundFX::Instance()->PlayFx(Sound::Sound_Button_ClickDefault);
  if (aData) Messenger::Broadcast(SignInEvent::SwitchTab, {aData});
  if (!scaleAnim) return;
  scaleAnim->ResetToBeginning();
  scaleAnim->PlayForward();
}
