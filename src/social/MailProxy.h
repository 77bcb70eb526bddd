#pragma once

#include <map>
#include <memory>
#include <vector>

#include "core/news/Proxy.h"
#include "net/records/people.h"

using MailPtr = std::shared_ptr<Vo::MailUnread>;

// The letters that the game has fetched, unread and read ones. The server may have more.
class MailProxy : public Proxy<MailProxy>, public IProxy {
 public:
  using Mails = std::vector<MailPtr>;
  static constexpr int GetServerNum = 30;  // letters in a page
  // When only so many letters follow in the list, the next page is fetched.
  static constexpr int GetDataLimit = 3;

  std::map<int, MailPtr> m_DicUnreadMails, m_DicReadMails;  // by their ids
  bool bServerHaveUnRead = false, bServerHaveRead = true;   // the server may have more of them
  bool bInitServerUnRead = false, bInitServerRead = false;  // the first page has been fetched
  // The player can select read letters to delete them.
  bool bDeleteMode = false;
  int selectUid = 0;  // the player to whom a letter is being written

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  void AddMail(const MailPtr& mail, bool bUnread);
  void AddMailList(const Mails& list, bool bUnread);  // only for scripts
  void DelMail(const MailPtr& mail, bool bUnread);
  const Mails& unReadList();  // the newest come first
  const Mails& ReadList();
  bool HasUnread() { return bServerHaveUnRead || !unReadList().empty(); }

  void SetCheckState(bool bCheck);  // selects all read letters, or none
  bool bHaveChecked() const;        // only for scripts
  bool bHaveNotChecked() const;
  std::vector<int> DeleteSelectReadMail();  // returns the ids of the selected letters

 private:
  static const Mails& Sorted(Mails& view, bool& isDirty, const std::map<int, MailPtr>& all);

  // The sorted letters. They are sorted again after a change.
  Mails m_UnReadList, m_ReadList;
  bool bUnReadListDirty = true, bReadListDirty = true;
};
