#pragma once

#include "config/data/player.h"

// The rows of the fair that goes on or comes next. They stay until there is another one, or another town.
struct PartyConfigManage {
  static inline const Vd_game_eventConfig* eventConfig = nullptr;
  static inline const Vd_game_event_partyConfig* partyConfig = nullptr;

  static const Vd_game_eventConfig* GetEventConfig() { return eventConfig; }
  static const Vd_game_event_partyConfig* GetPartyConfig() { return partyConfig; }
  static int GetEndTime() { return eventConfig ? eventConfig->ending : 0; }
  static int GetOpenTime();  // seconds from now
};
