#pragma once

#include <optional>

#include "config/data/player.h"
#include "core/SingleInstance.h"
#include "platform/base/DateTime.h"

// Reminds the player of the town once a day, at the time of the first row of the table, with one of its
// texts. The device shows it, also when the game is closed by then; so a start after that time plans nothing.
class JPushNotification : public SingleInstance<JPushNotification> {
  REFLECTED
 public:
  void Init();
  void CheckLocalNotification();
  void addLocal(DateTime PushDT, int builderId);
  static const Vd_game_pushConfig* GetPushConfig();  // none for an empty table

 private:
  static std::optional<DateTime> TimeOf(const Vd_game_pushConfig& config);  // today
};
