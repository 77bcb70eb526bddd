/*
 * Keeps the letters in two maps by id and treats the sorted lists as caches of them. Adding or
 * deleting a letter changes one map and raises its dirty flag, and the next call of `unReadList`
 * or `ReadList` rebuilds that list.
 */
#include "social/MailProxy.h"

#include <algorithm>

#include "core/news/SessionParts.h"
#include "net/GameInitAck.h"

REGISTER SessionParts::Holder(HolderPlace::Mail, [] { return MailProxy::Automatic(); });
REGISTER SessionParts::Step(SessionStep::ClearMail,
                            [](const GameInitAck*) { MailProxy::Instance()->NewOrClear(); });

void MailProxy::NewOrClear()
{
  // The assignment below resets the whole object, so these two values are copied out first and put
  // back after it.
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

// A letter goes into one map and isn't taken out of the other, so a letter that has been read also
// needs `DelMail` with `bUnread` true.
void MailProxy::AddMail(const MailPtr& mail, bool bUnread)
{
  if (!mail) return;
  mail->bHaveRead = !bUnread;
  (bUnread ? m_DicUnreadMails : m_DicReadMails)[mail->mailId] = mail;
  (bUnread ? bUnReadListDirty : bReadListDirty) = true;
}

void MailProxy::AddMailList(const Mails& list, bool bUnread)
{
  for (const MailPtr& mail : list) AddMail(mail, bUnread);
}

void MailProxy::DelMail(const MailPtr& mail, bool bUnread)
{
  if ((bUnread ? m_DicUnreadMails : m_DicReadMails).erase(mail->mailId) > 0)
    (bUnread ? bUnReadListDirty : bReadListDirty) = true;
}

const MailProxy::Mails& MailProxy::Sorted(Mails& view, bool& isDirty, const std::map<int, MailPtr>& all)
{
  if (!std::exchange(isDirty, false)) return view;
  view.clear();
  // Inserting at the front puts higher ids first, and the stable sort keeps that order for equal
  // times: ids 4 and 7 of the same time give 7, 4.
  for (const auto& [id, mail] : all) view.insert(view.begin(), mail);
  std::ranges::stable_sort(view, std::ranges::greater(), &Vo::MailUnread::createTime);
  return view;
}

const MailProxy::Mails& MailProxy::unReadList()
{
  return Sorted(m_UnReadList, bUnReadListDirty, m_DicUnreadMails);
}

const MailProxy::Mails& MailProxy::ReadList()
{
  return Sorted(m_ReadList, bReadListDirty, m_DicReadMails);
}

void MailProxy::SetCheckState(bool bCheck)
{
  for (const auto& [id, mail] : m_DicReadMails) mail->bChecked = bCheck;
}

bool MailProxy::bHaveChecked() const
{
  return std::ranges::any_of(m_DicReadMails, [](const auto& entry) { return entry.second->bChecked; });
}

bool MailProxy::bHaveNotChecked() const
{
  return std::ranges::any_of(m_DicReadMails, [](const auto& entry) { return !entry.second->bChecked; });
}

std::vector<int> MailProxy::DeleteSelectReadMail()
{
  // The ids are collected first, because erasing inside the loop would invalidate its iterator.
  std::vector<int> ids;
  for (const auto& [id, mail] : m_DicReadMails) {
    if (mail->bChecked) ids.push_back(id);
  }
  for (const int id : ids) m_DicReadMails.erase(id);
  bReadListDirty = true;
  return ids;
}
