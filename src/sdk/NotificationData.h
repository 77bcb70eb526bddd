#pragma once

#include "platform/base/Reflected.h"

// Data about reminders that is kept when the game ends. Only for scripts.
struct NotificationData {
  int latestDay = 0;
  bool bNoticed = false;
  REFLECTED_RECORD

  static NotificationData GetData();
  static void SetData(const NotificationData& mNotificationData);
  static void Clear();
};
