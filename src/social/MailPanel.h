#pragma once

#include <string>

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "social/ReadMailTab.h"
#include "social/WriteMailTab.h"
#include "ui/lists/DataWrapContent.h"
#include "ui/lists/GridList.h"

// The letters' window: unread letters, read ones, and a page to write on. `MailHandler` gives it the data.
class MailPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<GridList> TabList;
  Ref<Object> UnReadMailTab, bgread;
  Ref<Label> noUnread;  // tells why there are no unread letters
  Ref<Object> news;     // the red dot on the tab of unread letters
  Ref<DataWrapContent> unreadList;
  Ref<ReadMailTab> m_readMail;
  Ref<WriteMailTab> m_WriteMail;

  // Gets the unread letters, the read ones, and the friends to whom the player can write. If a friend follows
  // as the fourth argument, the window opens with a letter to this friend.
  void OnOpen(const Args& args) override;
  // `MailHandler` calls these by name.
  void UpdateData(const Args& args);  // gets the same as `OnOpen`
  void SwitchTab(const Args& args);   // gets a name of `MailEvent`
  void UpdateReadMail(const Args& args);
  void SelectFriend(const Args& args);  // gets a `Vo::FriendInfo`
  void RemoveSent(const Args& args);    // gets title and text of a letter that the server has taken

 private:
  void Show(const Args& args, bool fromTop);
  void MarkNews();

  std::string currentTab;
};
