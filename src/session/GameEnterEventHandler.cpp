/*
 * Feeds the events of entering the game into a trigger whose one registered condition is the
 * login's success. The reset event clears that trigger instead of counting as a condition.
 */
#include "session/GameEnterEvent.h"

#include "core/news/SessionParts.h"

REGISTER SessionParts::Handler(HandlerPlace::GameEnter,
                               [] { return std::make_unique<GameEnterEventHandler>(); });

GameEnterEventHandler::GameEnterEventHandler()
{
  RegistEvent(GameEnterEvent::All);
  trigger_.RegisterCondition(GameEnterEvent::LoginSuccess);
  trigger_.TriggerCallback = [] { SessionParts::Run(SessionStep::OfferNewspaper); };
}

void GameEnterEventHandler::handler(const std::string& eventType, const Args&)
{
  if (eventType == GameEnterEvent::Reset) {
    trigger_.Reset();
  } else {
    trigger_.Trigger(eventType);
  }
}
