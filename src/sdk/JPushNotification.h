#pragma once

#include <optional>

#include "config/data/player.h"
#include "core/basics/SingleInstance.h"
#include "platform/base/DateTime.h"

// Reminds the player of the game once a day. The first row of the table has the time and several texts. The
// device shows the reminder even if the game is closed. If the game starts after this time, no reminder is
// planned.
class JPushNotification : public SingleInstance<JPushNotification> {
  REFLECTED
 public:
  void Init();
  void CheckLocalNotification();
  void addLocal(DateTime PushDT, int builderId);
  static const Vd_game_pushConfig* GetPushConfig();  // none when the table is empty

 private:
  static std::optional<DateTime> TimeOf(const Vd_game_pushConfig& config);  // the time on the present day
};
