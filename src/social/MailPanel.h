#pragma once

#include <string>

#include "engine/UIBasePanel.h"
#include "social/ReadMailTab.h"
#include "social/WriteMailTab.h"
#include "ui/DataWrapContent.h"
#include "ui/GridList.h"

// The letters' window: unread ones, read ones, and a sheet to write on. `MailHandler` tells it what to show.
class MailPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<GridList> TabList;
  Ref<Object> UnReadMailTab, bgread, noUnread;
  Ref<DataWrapContent> unreadList;
  Ref<ReadMailTab> m_readMail;
  Ref<WriteMailTab> m_WriteMail;

  // Unread letters, read ones and to whom one can write; with somebody more the player writes to them.
  void OnOpen(const Args& args) override;
  // Called by name.
  void UpdateData(const Args& args);  // the same
  void SwitchTab(const Args& args);   // a name of `MailEvent`
  void UpdateReadMail(const Args& args);
  void SelectFriend(const Args& args);  // a `Vo::FriendInfo`

 private:
  std::string currentTab;
};
