/*
 * Spreads the data from `MailHandler` over three pages and shows one of them at a time. `OnOpen`
 * and `UpdateData` both go through `Show`, which fills all three pages, whichever is visible.
 * `SwitchTab` fetches and fills nothing; it only changes what is visible and remembers it in
 * `currentTab`.
 */
#include "social/MailPanel.h"

#include "config/TextOf.h"
#include "engine/sounds/SoundFX.h"
#include "platform/base/Reflection.h"
#include "session/MailEvent.h"
#include "social/MailProxy.h"

REFLECT(MailPanel, UIBasePanel, TabList, UnReadMailTab, bgread, noUnread, news, unreadList, m_readMail,
        m_WriteMail, UpdateData, SwitchTab, UpdateReadMail, SelectFriend, RemoveSent)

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
  // A letter that was read or deleted makes its list shorter, and `Show` doesn't set the lists
  // back to the top here.
  for (const auto& list : {unreadList, m_readMail->WrapScrollViewParent}) list->CloseGap();
}

void MailPanel::Show(const Args& args, bool fromTop)
{
  if (args.size() < 3) return;
  const Args letters = Arg<Args>(args, 0);
  fromTop ? unreadList->SetDatas(letters, true) : unreadList->UpdateDatas(letters);
  noUnread->object()->SetActive(letters.empty());
  // An empty list has two meanings: there are no unread letters, or the first answer hasn't come
  // yet. The flag tells them apart.
  noUnread->SetText(
      TextOf(MailProxy::Automatic()->bInitServerUnRead ? "mail_none_unread" : "common_hint_serverLoading"));
  MarkNews();
  m_readMail->Show(Arg<Args>(args, 1), fromTop);
  m_WriteMail->InitUI(Arg<Args>(args, 2), fromTop);
  if (args.size() > 3) SelectFriend({args[3]});
}

void MailPanel::SwitchTab(const Args& args)
{
  const std::string tab = Arg<std::string>(args, 0);
  // Choosing the tab that is already shown keeps the scroll position; only a real change resets
  // both lists.
  if (tab != currentTab) {
    currentTab = tab;
    UnReadMailTab->SetActive(tab == MailEvent::UnreadMail);
    m_readMail->object()->SetActive(tab == MailEvent::ReadedMail);
    m_WriteMail->object()->SetActive(tab == MailEvent::WriteMail);
    bgread->SetActive(tab != MailEvent::WriteMail);
    for (const auto& list : {unreadList, m_readMail->WrapScrollViewParent}) list->ResetScrollView({});
  }
  TabList->UpdateAttribute({tab});
  MarkNews();
}

// The window opens on the tab where it was closed. So a dot tells of new letters on the other tabs.
void MailPanel::MarkNews()
{
  // The label is inactive exactly when `Show` last got unread letters, so it serves as the flag
  // here. `Show` must therefore set it before calling this.
  news->SetActive(!noUnread->object()->activeSelf() && currentTab != MailEvent::UnreadMail);
}

void MailPanel::UpdateReadMail(const Args&)
{
  m_readMail->UpdateButtonActive();
}

void MailPanel::SelectFriend(const Args& args)
{
  m_WriteMail->UpdateSelect(Arg<std::shared_ptr<Vo::FriendInfo>>(args, 0));
}

void MailPanel::RemoveSent(const Args& args)
{
  m_WriteMail->RemoveSent(Arg<std::string>(args, 0), Arg<std::string>(args, 1));
}
