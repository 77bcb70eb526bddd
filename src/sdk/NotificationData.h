#pragma once

#include "platform/base/Reflected.h"

// What is kept of reminders from run to run.
struct NotificationData {
  int latestDay = 0;
  bool bNoticed = false;
  REFLECTED_RECORD

  static NotificationData GetData();
  static void SetData(const NotificationData& mNotificationData);
  static void Clear();
};
