#pragma once

#include <memory>
#include <string>

#include "core/news/BaseCSEventHandler.h"
#include "core/news/GameMode.h"
#include "net/GameBubble.h"
#include "social/MailProxy.h"

// Fetches, opens, sends and deletes letters. It also asks the server regularly for new ones. This begins in
// the player's own town, goes on during visits, and ends at the login window.
class MailHandler : public BaseCSEventHandler {
 public:
  MailHandler();
  void UpdateBubble(int firecount, const Args& param);

 private:
  void OpenMailPanel(const std::shared_ptr<Vo::FriendInfo>& reader);
  void SwitchTab(const Args& args);
  void FetchUnread();
  void FetchRead();
  static void AddPage(const Value& answer, bool bUnread);
  void ReadMail(const MailPtr& mail);
  void BackToWriteMail(const MailPtr& mail);
  void ClickAll();
  void SelectMailToDelete(const MailPtr& mail);
  void DeleteMail();
  void SendMail(const std::shared_ptr<Vo::FriendInfo>& reader, const std::string& title,
                const std::string& content);

  void TellLanguage();
  void FetchAnew();
  void BeginBubble();
  void CancelBubble();

  bool bInitServerUnReading = false, bInitServerReading = false;  // a page of this list is being fetched
  bool isSending_ = false;
  std::shared_ptr<GameBubble> updateBubbleReq;
};
