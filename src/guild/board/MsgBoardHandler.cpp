/*
 * Connects the message board with the server: it turns board events into requests and puts the
 * answers into MsgBoardProxy, from which the panel's rows are drawn. Fetching goes from the newest
 * known message onwards and repeats while full pages arrive. A sent message isn't added here;
 * success broadcasts GetCocChat, and the message comes back with the next fetch. The proxy also
 * keeps the unread mark, which is cleared when the board opens.
 */
#include "guild/board/MsgBoardHandler.h"

#include "core/grid/CommonItemID.h"
#include "core/news/GlobalEvent.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/board/MsgBoardPanel.h"
#include "guild/board/MsgBoardProxy.h"
#include "guild/members/COCHelper.h"
#include "items/town/DataUtility.h"
#include "items/town/SentText.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/GameBubble.h"
#include "platform/base/Reflection.h"
#include "platform/base/Uri.h"
#include "session/GameEnterEvent.h"

REGISTER SessionParts::Handler(HandlerPlace::MessageBoard,
                               [] { return std::make_unique<MsgBoardHandler>(); });

REFLECT_RECORD(MsgBoradGetChatAck, cocInfo, cocChatList)

namespace {

using KelEngine::UI::UIModule;

int NewestId()
{
  // The newest message is at the front of the list. An empty list gives 0, which GetCocChat also
  // takes as the sign of a first fetch.
  const auto& messages = MsgBoardProxy::Instance()->chatCocList();
  return messages.empty() ? 0 : messages.front()->chatId;
}

void CloseBoard()
{
  if (UIModule::Instance()->IsOpen(WindowName::MsgBoardPanel))
    UIModule::Instance()->CloseWindow(WindowName::MsgBoardPanel);
}

REGISTER GameBubble::Part([](const Vo::IntMap& news) {
  // While the board is open, new messages are seen at once, so the server's bubble doesn't set the
  // unread mark.
  const bool isOpen = UIModule::Instance()->IsOpen(WindowName::MsgBoardPanel);
  MsgBoardProxy::Instance()->SetHasUnread(!isOpen && GameBubble::IsSet(news, "cocChatBubbleState"));
});

}  // namespace

MsgBoardHandler::MsgBoardHandler()
{
  On(MsgBoardEvent::OpenMsgBoardPanel, &MsgBoardHandler::OpenMsgBoardPanel);
  On(MsgBoardEvent::GetCocChat, &MsgBoardHandler::GetCocChat);
  On(MsgBoardEvent::SendCocChat, &MsgBoardHandler::SendCocChat);
  On(MsgBoardEvent::SendCocSystemChat, &MsgBoardHandler::SendCocSystemChat);
  On(MsgBoardEvent::HideTip,
     [](const Args&) { UIModule::Instance()->CallInterface(WindowName::MsgBoardPanel, "HideTipView"); });
  On(COCEvent::QuitCOC, &CloseBoard);
  // The server writes the messages of neighbours in the player's language, so fetch them again. After a login
  // the guild may be that of another player.
  for (const std::string& event :
       {std::string(GlobalEvent::ChangeLanguage), std::string(GameEnterEvent::LoginSuccess)})
    On(event, [](const Args&) { MsgBoardProxy::Instance()->ClearChatCocDic(); });
}

void MsgBoardHandler::OpenMsgBoardPanel()
{
  MsgBoardProxy::Instance()->SetHasUnread(false);
  UIModule::Instance()
      ->GetWindow(WindowName::MsgBoardPanel)
      ->SetPanelMode(PanelMode::PopUp, true, true)
      ->Open();
}

// Asks for the messages after the newest one that is known, unless this question is on its way already.
void MsgBoardHandler::GetCocChat()
{
  const int newest = NewestId();
  // With message 120 as the newest and a question for 120 on its way, a second call stops here. If
  // 121 has been added meanwhile, it goes through. An empty board is not held back, since its id
  // is 0.
  if (newest > 0 && newest == currentChatId) return;
  currentChatId = newest;
  // The guild is remembered at sending. If the player has changed guilds before the answer comes,
  // the messages of the former one are dropped.
  const auto received =
      [=, this, guild = COCHelper::Instance()->myCOCId()](const std::shared_ptr<MsgBoradGetChatAck>& ack) {
        if (guild == COCHelper::Instance()->myCOCId()) GetChatCocListBack(ack, newest);
      };
  std::make_shared<Request>(APINameConst::ChatGetCocChatList, Args{AppData::USER_ID, newest, pageSize})
      ->SetImmediate(newest == 0)  // the page is still empty
      .Finally({this, [this] { currentChatId = -1; }})
      .Do({this, received});
}

// Seventy messages on an empty board could come as pages of 30, 30 and 10, and the short page ends
// the chain. Each further question also needs a newer id than the one before. A full page without
// news therefore can't repeat forever, and the check in GetCocChat lets the next question pass.
void MsgBoardHandler::GetChatCocListBack(const std::shared_ptr<MsgBoradGetChatAck>& ack, int newestBefore)
{
  if (!ack) return;
  MsgBoardProxy::Instance()->AddChatDict(ack->cocChatList);
  // The messages are stored first, because the view reads them from the proxy when it is told to
  // refresh.
  if (MsgBoardProxy::Instance()->NeedUpdateChat) {
    UIModule::Instance()->CallInterface(WindowName::MsgBoardPanel, "RefreshMessageViewInt",
                                        {static_cast<int>(MsgBoardPanel::MessageViewState::Coceral)});
  }
  // The server begins with the oldest messages. After a full page there may be more.
  if (ack->cocChatList.size() >= pageSize && NewestId() > newestBefore) GetCocChat();
}

void MsgBoardHandler::SendCocChat(const std::string& text)
{
  // The text is escaped for the request alone. The failure handler keeps the text as written, so
  // GiveBack returns what the player typed.
  std::make_shared<Request>(APINameConst::ChatSendCocChat, Args{AppData::USER_ID, Uri::EscapeText(text)})
      ->SetImmediate(true)
      .DoWithFailHandle({this, &MsgBoardHandler::ShowSendChat},
                        [text](FailResponse& response) { OnSendFailed(text, response); });
}

void MsgBoardHandler::SendCocSystemChat(const Args& message)
{
  const Value text = message.empty() ? Value() : message.front();
  std::make_shared<Request>(APINameConst::ChatSendCocSystemChat, Args{AppData::USER_ID, text})
      ->Do({this, &MsgBoardHandler::ShowSendChat});
}

void MsgBoardHandler::ShowSendChat()
{
  Messenger::Broadcast(MsgBoardEvent::GetCocChat);
}

void MsgBoardHandler::OnSendFailed(const std::string& text, FailResponse& response)
{
  if (response.code != CommonItemID::COCNotExist)
    return UIModule::Instance()->CallInterface(WindowName::MsgBoardPanel, "GiveBack", {text});
  // The player was removed from the guild, and the game didn't know it yet.
  response.handle = true;
  // The name is read before LeaveCOC, while the guild is still known. The dialog comes after the
  // windows are closed, or it would be closed with them. Without a known guild, the windows close
  // and no dialog follows.
  const auto guild = COCHelper::Instance()->myCOCInfo();
  const std::string name = guild ? guild->cocName() : "";
  if (guild) COCHelper::Instance()->LeaveCOC();
  UIModule::Instance()->CloseAllWindows(false);
  if (guild) Tell::Dialog("coc_mail_expelled", {SentText::Quote(name)});
}
