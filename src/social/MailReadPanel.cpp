/*
 * Shows the letter passed as the first argument and reports the player's choice by broadcasting
 * the letter in a `MailEvent`. The sender, the things in the letter and its read flag decide in
 * `OnOpen` which buttons appear.
 */
#include "social/MailReadPanel.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Reflection.h"
#include "session/MailEvent.h"
#include "social/MailUnreadX.h"
#include "ui/lists/DataWrapAwardItem.h"

REFLECT(MailReadPanel, UIBasePanel, Name, Time, Content, titleTxt, Head, uisv, CustomButton, BackButton,
        btnGrid, WrapScrollViewParent, AttachmentTxtGo)

void MailReadPanel::InitPanel()
{
  UIBasePanel::InitPanel();
  CustomButton->successCallBack = {this, &MailReadPanel::ClickButton};
  BackButton->successCallBack = {this, &MailReadPanel::ClickBackButton};
  BackButton->SetBtnName(TextOf("mail_back"));
}

void MailReadPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  m_mailData = Arg<MailPtr>(args, 0);
  // Without a letter the fields keep what they had, and `Close` falls back to the base class.
  if (!m_mailData) return;
  const Vo::MailUnread& mail = *m_mailData;
  const bool isFromGame = MailUnreadX::IsFromGame(mail), hasThings = !mail.annexList.empty();
  Name->SetText(MailUnreadX::Name(mail));
  Time->SetText(MailUnreadX::Date(mail));
  titleTxt->SetText(MailUnreadX::Title(mail));
  Content->SetText(MailUnreadX::Content(mail));
  Head->spriteName = MailUnreadX::Head(mail);
  uisv->ResetPosition();
  WrapScrollViewParent->SetDatas(DataWrapAwardItem::Datas(MailUnreadX::Things(mail)), true);
  WrapScrollViewParent->object()->SetActive(hasThings && !mail.bHaveRead);
  AttachmentTxtGo->SetActive(hasThings && !mail.bHaveRead);
  CustomButton->SetBtnName(TextOf(isFromGame ? "mail_button_confirm" : "mail_button_reply"));
  // An unread letter from the game with things in it shows only the confirm button, and one
  // without things shows only the back button. A player's letter without things shows both.
  CustomButton->object()->SetActive(!isFromGame || (hasThings && !mail.bHaveRead));
  BackButton->object()->SetActive(!hasThings || mail.bHaveRead);
  // This comes last, so that the grid is arranged after both buttons have been shown or hidden.
  btnGrid->Reposition();
}

void MailReadPanel::Close(Object* button)
{
  // A letter with things isn't reported as read here. For one without things the broadcast takes
  // the place of the base call.
  if (!m_mailData || !m_mailData->annexList.empty()) return UIBasePanel::Close(button);
  Messenger::Broadcast(MailEvent::ReadMail, {m_mailData});
}

void MailReadPanel::ClickButton(Object*)
{
  const bool isFromGame = MailUnreadX::IsFromGame(*m_mailData);
  Messenger::Broadcast(isFromGame ? MailEvent::ReadMail : MailEvent::BackToWriteMail, {m_mailData});
}

void MailReadPanel::ClickBackButton(Object*)
{
  Messenger::Broadcast(MailEvent::ReadMail, {m_mailData});
}
