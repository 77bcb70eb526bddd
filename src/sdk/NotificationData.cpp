/*
 * Keeps the reminder record as one JSON text under a single preference key. SetData replaces the
 * whole record, so change one field by reading with GetData first.
 */
#include "sdk/NotificationData.h"

#include "platform/base/RecordJson.h"
#include "platform/base/Reflection.h"
#include "platform/device/Preferences.h"

REFLECT_RECORD(NotificationData, latestDay, bNoticed)

namespace {

constexpr const char* key = "NotificationDataKey";

}  // namespace

NotificationData NotificationData::GetData()
{
  NotificationData data;
  const auto saved = Json::Parse(Preferences::GetText(key));
  // If the saved text can't be parsed, the defaults stay: 0 and false.
  if (saved) RecordJson::Read(*saved, TypeOf<NotificationData>(), &data);
  return data;
}

void NotificationData::SetData(const NotificationData& mNotificationData)
{
  Preferences::SetText(key, RecordJson::Write(TypeOf<NotificationData>(), &mNotificationData).ToText());
}

void NotificationData::Clear()
{
  Preferences::Delete(key);
}
