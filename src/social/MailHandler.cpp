#include "social/MailHandler.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/player.h"
#include "core/HeartBeat.h"
#include "core/Session.h"
#include "core/SessionParts.h"
#include "session/GameEnterEvent.h"
#include "session/MailEvent.h"

static const SessionParts::Handler joins(HandlerPlace::Mail, [] { return std::make_unique<MailHandler>(); });

using Heartbeat::HeartBeat;

MailHandler::MailHandler()
{
  On(GameEnterEvent::LoginSuccess, &MailHandler::BeginBubble);
  On(MailEvent::CancelBubble, &MailHandler::CancelBubble);
}

void MailHandler::BeginBubble()
{
  const auto* settings = ConfigManager::Find<Vd_game_localsettingConfig>();
  if (!settings || !Session::Available()) return CancelBubble();
  const int interval = std::max(settings->mailUpdateInterval, 1);
  HeartBeat::Instance()->RegistFunByTime(interval, -1, {this, &MailHandler::UpdateBubble});
}

void MailHandler::CancelBubble()
{
  HeartBeat::Instance()->Cancel({this, &MailHandler::UpdateBubble});
}

void MailHandler::UpdateBubble(int, const Args&)
{
  updateBubbleReq = std::make_shared<GameBubble>();
  updateBubbleReq->Do();
}
