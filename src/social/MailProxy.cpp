#include "social/MailProxy.h"

#include <algorithm>

#include "core/news/SessionParts.h"
#include "net/GameInitAck.h"

REGISTER SessionParts::Holder(HolderPlace::Mail, [] { return MailProxy::Automatic(); });
REGISTER SessionParts::Step(SessionStep::ClearMail,
                            [](const GameInitAck*) { MailProxy::Instance()->NewOrClear(); });

void MailProxy::NewOrClear()
{
  const int reader = selectUid;
  const GameMode town = mode;
  *this = {};
  selectUid = reader;
  mode = town;
}

void MailProxy::Init(const GameInitAck& ack)
{
  for (const auto& [id, mail] : ack.unreadMailList) AddMail(mail, true);
}

void MailProxy::AddMail(const MailPtr& mail, bool bUnread)
{
  if (!mail) return;
  mail->bHaveRead = !bUnread;
  (bUnread ? m_DicUnreadMails : m_DicReadMails)[mail->mailId] = mail;
  (bUnread ? unread_ : read_).isOld = true;
}

void MailProxy::DelMail(const MailPtr& mail, bool bUnread)
{
  if ((bUnread ? m_DicUnreadMails : m_DicReadMails).erase(mail->mailId) > 0)
    (bUnread ? unread_ : read_).isOld = true;
}

const MailProxy::Mails& MailProxy::Sorted(View& view, const std::map<int, MailPtr>& all)
{
  if (!std::exchange(view.isOld, false)) return view.mails;
  view.mails.clear();
  for (const auto& [id, mail] : all) view.mails.insert(view.mails.begin(), mail);
  std::ranges::stable_sort(view.mails, std::ranges::greater(), &Vo::MailUnread::createTime);
  return view.mails;
}

const MailProxy::Mails& MailProxy::unReadList()
{
  return Sorted(unread_, m_DicUnreadMails);
}

const MailProxy::Mails& MailProxy::ReadList()
{
  return Sorted(read_, m_DicReadMails);
}

void MailProxy::SetCheckState(bool bCheck)
{
  for (const auto& [id, mail] : m_DicReadMails) mail->bChecked = bCheck;
}

bool MailProxy::bHaveNotChecked() const
{
  return std::ranges::any_of(m_DicReadMails, [](const auto& entry) { return !entry.second->bChecked; });
}

std::vector<int> MailProxy::DeleteSelectReadMail()
{
  std::vector<int> ids;
  for (const auto& [id, mail] : m_DicReadMails) {
    if (mail->bChecked) ids.push_back(id);
  }
  for (const int id : ids) m_DicReadMails.erase(id);
  read_.isOld = true;
  return ids;
}
