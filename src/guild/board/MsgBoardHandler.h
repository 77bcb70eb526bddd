#pragma once

#include "core/news/BaseCSEventHandler.h"
#include "guild/board/MsgBoardEvent.h"
#include "net/Request.h"
#include "net/records/guild.h"
#include "platform/base/Reflected.h"

// The server's answer with the messages of the board.
struct MsgBoradGetChatAck {
  std::shared_ptr<Vo::Coc> cocInfo;
  Vo::MapOf<Vo::ChatCoc> cocChatList;
  REFLECTED_RECORD
};

// Opens the guild's message board, fetches new messages, and sends what the player writes.
class MsgBoardHandler : public BaseCSEventHandler {
 public:
  MsgBoardHandler();

 private:
  static constexpr int pageSize = 30;

  void OpenMsgBoardPanel();
  void GetCocChat();
  void GetChatCocListBack(const std::shared_ptr<MsgBoradGetChatAck>& ack, int newestBefore);
  void SendCocChat(const std::string& text);
  void SendCocSystemChat(const Args& message);
  void ShowSendChat();
  static void OnSendFailed(const std::string& text, FailResponse& response);

  // The newest message that was known when the last question was sent; -1 when none is on its way.
  int currentChatId = -1;
};
