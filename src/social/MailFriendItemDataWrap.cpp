/*
 * Fills a row with a friend's name and picture, and marks it when this friend is the selected one.
 * A click only broadcasts `SelectFriend`; the mark changes when `UpdateAttribute` brings the
 * selected friend or the row is filled again.
 */
#include "social/MailFriendItemDataWrap.h"

#include "core/news/Messenger.h"
#include "engine/sounds/SoundFX.h"
#include "items/town/PlayerUtility.h"
#include "items/town/SentText.h"
#include "platform/base/Reflection.h"
#include "session/MailEvent.h"
#include "social/MailProxy.h"
#include "ui/parts/CutText.h"

REFLECT(MailFriendItemDataWrap, DataWrapContentItem, Name, Head, bgSelect, bghint)

void MailFriendItemDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  mdata = data.As<std::shared_ptr<Vo::FriendInfo>>();
  if (!mdata) return;
  CutText::Set(Name, SentText::Name(mdata->townName));
  Head->spriteName = PlayerUtility::ToPlayerIconStr(mdata->headImgId);
  // The mark comes from the selection in `MailProxy`, so a row that gets another friend doesn't
  // keep the mark of the one before.
  Choose(MailProxy::Instance()->selectUid);
}

void MailFriendItemDataWrap::UpdateAttribute(const Args& params)
{
  const auto chosen = Arg<std::shared_ptr<Vo::FriendInfo>>(params, 0);
  // Without a chosen friend the id is 0, which matches no row whose friend has another id.
  Choose(chosen ? chosen->userId : 0);
}

void MailFriendItemDataWrap::Choose(int userId)
{
  const bool isChosen = mdata && mdata->userId == userId;
  bgSelect->SetActive(isChosen);
  bghint->SetActive(isChosen);
  UpdateVisible();
}

void MailFriendItemDataWrap::onClick(Object*)
{
  if (!mdata) return;
  SoundFX::Instance()->PlayFx(Sound::Sound_Button_ClickDefault);
  Messenger::Broadcast(MailEvent::SelectFriend, {mdata});
}
