/*
 * Turns the server's reply into the player's loaded town and tells the rest of the game that the
 * login is done. A refusal because of a locked town repeats the same request.
 */
#include "session/GameInitReq.h"

#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "engine/windows/UIManager.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/town/MissionReports.h"
#include "net/GameInitAck.h"
#include "net/RequestPacker.h"
#include "platform/scene/Guard.h"
#include "session/DataManager.h"
#include "session/GameEnterEvent.h"

void GameInitReq::Sucess(const Value& value)
{
  using KelEngine::UI::UIModule;
  std::shared_ptr<GameInitAck> ack;
  const bool isEntered = Guard("the own town", [&] {
    ack = GameInitAck::FromReply(value);
    if (ack) {
      // The data must be in place before the broadcast, which already reads the mode from it.
      DataManager::Instance()->Init(ack);
      UIModule::Instance()->CloseWindow(WindowName::SLoginPanel());
      Messenger::Broadcast(GameEnterEvent::LoginSuccess, {DataManager::Instance()->Mode()});
      MissionReports::Send(MissionConditionType::NoticeCount, 5);
    }
  });
  if (!isEntered) {
    DataManager::Instance()->ClearAllThingsForLogin();
    Kel::UIManager::Instance()->CloseMum();
    UIModule::Instance()->GetWindow(WindowName::ReportBugPanel)->Open();
  }
  OnSuccessCallback(ack);
}

void GameInitReq::Abandon()
{
  Request::Fail(0, "");
}

void GameInitReq::Fail(int res, const std::string& msg)
{
  constexpr int isStillLocked = 20013;
  // The count rises only on locked answers. It passes with 0 to 4, so there are at most five
  // repeats, and the sixth locked answer fails.
  if (res == isStillLocked && m_RequestedCount++ < m_MaxRequestedCount) {
    Request::Do(successCallBack, failCallBack2, failCallBack);
    failHandle = true;
    return;
  }
  Request::Fail(res, msg);
}
