#pragma once

#include <map>
#include <memory>
#include <vector>

#include "core/Proxy.h"
#include "net/records/people.h"

using MailPtr = std::shared_ptr<Vo::MailUnread>;

// The letters that the game has fetched, unread and read ones; the server keeps them all.
class MailProxy : public Proxy<MailProxy>, public IProxy {
 public:
  using Mails = std::vector<MailPtr>;
  static constexpr int GetServerNum = 30;  // letters in a page
  static constexpr int GetDataLimit = 3;   // so close to the end of a list the next page is fetched

  std::map<int, MailPtr> m_DicUnreadMails, m_DicReadMails;  // by their ids
  bool bServerHaveUnRead = false, bServerHaveRead = true;   // there may be more than was fetched
  bool bInitServerUnRead = false, bInitServerRead = false;  // the first page was fetched
  bool bDeleteMode = false;                                 // read letters can be ticked
  int selectUid = 0;                                        // to whom the player writes

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  void AddMail(const MailPtr& mail, bool bUnread);
  void DelMail(const MailPtr& mail, bool bUnread);
  const Mails& unReadList();  // the newest first
  const Mails& ReadList();
  bool HasUnread() { return bServerHaveUnRead || !unReadList().empty(); }

  void SetCheckState(bool bCheck);  // ticks all read letters, or none
  bool bHaveNotChecked() const;
  std::vector<int> DeleteSelectReadMail();  // the ids of those that were ticked

 private:
  // A sorted copy, made anew after a change.
  struct View {
    Mails mails;
    bool isOld = true;
  };
  static const Mails& Sorted(View& view, const std::map<int, MailPtr>& all);

  View unread, read;
};
