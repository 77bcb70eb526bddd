/*
 * Lets the player choose a friend, write a title and a text, and send them with
 * `MailEvent::SendMail`. Each change of the friend or the fields leads to `UpdateSendButton`,
 * which tells what is still lacking. The fields aren't emptied on sending but through
 * `RemoveSent`, so the text isn't lost with the tap.
 */
#include "social/WriteMailTab.h"

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/constants.h"
#include "core/news/Messenger.h"
#include "engine/messages/Tell.h"
#include "items/town/PlayerUtility.h"
#include "items/town/SentText.h"
#include "net/AppData.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/scene/Object.h"
#include "session/MailEvent.h"
#include "social/MailProxy.h"
#include "ui/parts/SensitiveExpression.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(WriteMailTab, Component, WrapScrollViewParent, sendBtn, hintTxt, sheet, nameTxt, head, titleInput,
        contentInput, OnInputChange, SendOutClick)

namespace {

bool IsEmpty(const Ref<InputField>& field)
{
  return Text::Trim(field->text()).empty();
}

}  // namespace

void WriteMailTab::Awake()
{
  const std::string hint = TextOf("message_enter");
  titleInput->defaultText = contentInput->defaultText = hint;
  // Without the config record the fields keep the limits they already have.
  if (const auto* rules = ConfigManager::Find<Vd_gameConfig>()) {
    titleInput->byteLimit = rules->mailTitleBit;
    contentInput->byteLimit = rules->mailBit;
  }
  ClearCache();
}

void WriteMailTab::InitUI(const Args& fdatas, bool fromTop)
{
  // Another player may have logged in, who must not see what was written before.
  if (std::exchange(writer_, AppData::USER_ID) != AppData::USER_ID) ClearCache();
  WrapScrollViewParent->SetDatas(fdatas, fromTop);
  hintTxt->SetActive(fdatas.empty());
  sheet->SetActive(!fdatas.empty());
  // The list has new records, and the chosen player may not be a friend any more.
  std::shared_ptr<Vo::FriendInfo> chosen;
  for (const Value& data : fdatas) {
    const auto info = data.As<std::shared_ptr<Vo::FriendInfo>>();
    // Records are compared by user id, because the same friend comes as a new object in a new
    // list. If the friend isn't found, `chosen` stays null and the selection is dropped.
    if (mselect && info && info->userId == mselect->userId) chosen = info;
  }
  Choose(chosen);
  // The list moves to the friend only when it is shown from the top, so a refresh doesn't pull it
  // away from where the player has scrolled.
  if (fromTop) WrapScrollViewParent->JumpToData(chosen);
}

void WriteMailTab::UpdateSelect(const std::shared_ptr<Vo::FriendInfo>& select)
{
  Choose(select);
  WrapScrollViewParent->JumpToData(select);
}

void WriteMailTab::Choose(const std::shared_ptr<Vo::FriendInfo>& select)
{
  // `mselect` is written only here, which keeps the name, the portrait, the list and the send
  // button in step with it. It is set first, since `UpdateSendButton` reads it.
  mselect = select;
  WrapScrollViewParent->UpdateAttribute({select});
  // Dropping the selection doesn't clear `selectUid`, which keeps the last chosen player.
  if (select) MailProxy::Instance()->selectUid = select->userId;
  nameTxt->SetText(select ? SentText::Name(select->townName) : TextOf("mail_choosfriend"));
  head->spriteName = PlayerUtility::ToPlayerIconStr(select ? select->headImgId : 0);
  UpdateSendButton();
}

void WriteMailTab::OnInputChange()
{
  UpdateSendButton();
}

void WriteMailTab::UpdateSendButton()
{
  const bool isWritten = !IsEmpty(titleInput) && !IsEmpty(contentInput);
  // A missing friend is named before a missing text. A field with only spaces counts as not
  // written, because `IsEmpty` trims it.
  GameObjectExtends::SetUsable(sendBtn, !mselect ? "mail_choosfriend" : isWritten ? "" : "mail_hint_write");
}

void WriteMailTab::SendOutClick()
{
  const std::string title = titleInput->text(), content = contentInput->text();
  // The conditions are tested again here, so sending doesn't depend on the look of the button.
  if (!mselect || IsEmpty(titleInput) || IsEmpty(contentInput)) return;
  SensitiveExpression* const banned = SensitiveExpression::Instance();
  if (banned->IsSensitive(content) || banned->IsSensitive(title)) return Tell::Dialog("common_txt_blockWord");
  // The texts go out as typed, not trimmed, so `RemoveSent` can compare them exactly with the
  // fields.
  Messenger::Broadcast(MailEvent::SendMail, {mselect, title, content});
}

void WriteMailTab::RemoveSent(const std::string& title, const std::string& content)
{
  if (titleInput->text() == title && contentInput->text() == content) ClearCache();
}

// The selected friend stays selected.
void WriteMailTab::ClearCache()
{
  titleInput->SetText("");
  contentInput->SetText("");
  UpdateSendButton();
}
