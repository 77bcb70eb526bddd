#include "social/MailPanel.h"

#include "engine/sounds/SoundFX.h"
#include "platform/base/Reflection.h"
#include "session/MailEvent.h"

REFLECT(MailPanel, UIBasePanel, TabList, UnReadMailTab, bgread, noUnread, unreadList, m_readMail, m_WriteMail,
        UpdateData, SwitchTab, UpdateReadMail, SelectFriend, RemoveSent)

void MailPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  const std::string last = currentTab.empty() ? MailEvent::UnreadMail : currentTab;
  Show(args, true);
  SwitchTab({args.size() > 3 ? MailEvent::WriteMail : last});
  SoundFX::Instance()->PlayFx(Sound::UI_ClickMessageMenu);
}

void MailPanel::UpdateData(const Args& args)
{
  Show(args, false);
  for (const auto& list : {unreadList, m_readMail->list}) list->CloseGap();
}

void MailPanel::Show(const Args& args, bool fromTop)
{
  if (args.size() < 3) return;
  const Args letters = args[0].As<Args>();
  unreadList->SetDatas(letters, fromTop);
  noUnread->SetActive(letters.empty());
  m_readMail->Show(args[1].As<Args>(), fromTop);
  m_WriteMail->InitUI(args[2].As<Args>(), fromTop);
  if (args.size() > 3) SelectFriend({args[3]});
}

void MailPanel::SwitchTab(const Args& args)
{
  const std::string tab = args.empty() ? "" : args[0].As<std::string>();
  if (tab != currentTab) {
    currentTab = tab;
    UnReadMailTab->SetActive(tab == MailEvent::UnreadMail);
    m_readMail->object()->SetActive(tab == MailEvent::ReadedMail);
    m_WriteMail->object()->SetActive(tab == MailEvent::WriteMail);
    bgread->SetActive(tab != MailEvent::WriteMail);
    for (const auto& list : {unreadList, m_readMail->list}) list->ResetScrollView({});
  }
  TabList->UpdateAttribute({tab});
}

void MailPanel::UpdateReadMail(const Args&)
{
  m_readMail->UpdateButtonActive();
}

void MailPanel::SelectFriend(const Args& args)
{
  m_WriteMail->UpdateSelect(args.empty() ? nullptr : args[0].As<std::shared_ptr<Vo::FriendInfo>>());
}

void MailPanel::RemoveSent(const Args& args)
{
  m_WriteMail->RemoveSent(args[0].As<std::string>(), args[1].As<std::string>());
}
