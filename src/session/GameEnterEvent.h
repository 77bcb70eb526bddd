#pragma once

#include "core/news/BaseCSEventHandler.h"
#include "core/news/ConditionTrigger.h"

EVENT_NAMES(GameEnterEvent, (Reset, "GameEnterEvent_Reset"), (LoginSuccess, "GameEnterEvent_LoginSuccess"),
            (GameSceneLoadSuccess, "GameEnterEvent_GameSceneLoadSuccess"),
            (GameMainUILoadSuccess, "GameEnterEvent_GameMainUILoadSuccess"));

// Offers the newspaper once after each login, but not when the player comes home from a visit.
class GameEnterEventHandler : public BaseCSEventHandler {
 public:
  GameEnterEventHandler();
  void handler(const std::string& eventType, const Args& param) override;

 private:
  ConditionTrigger trigger_;
};
