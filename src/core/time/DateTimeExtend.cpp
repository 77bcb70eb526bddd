/*
 * Converts by counting ticks from 1970. Dates of the device go through UTC, while server dates
 * have the server's offset added to their ticks. `BeginOfDay` and `IsNewDay` use the server's way,
 * so the day doesn't depend on the device's time zone.
 */
#include "core/time/DateTimeExtend.h"

#include "core/time/ServerTime.h"

namespace {

constexpr std::int64_t ticksTo1970 = 621355968000000000;

// With an offset of two hours, second 0 becomes 02:00 on 1 January 1970.
std::int64_t ServerTicksTo1970()
{
  return ticksTo1970 + ServerTime::Instance()->timezoneOffsetTicks();
}

}  // namespace

std::int64_t DateTimeExtend::To1970Time(DateTime dateTime, bool fromLocalTime)
{
  if (fromLocalTime) return (dateTime.ToUtc().ticks() - ticksTo1970) / DateTime::ticksPerSecond;
  return (dateTime.ticks() - ServerTicksTo1970()) / DateTime::ticksPerSecond;
}

DateTime DateTimeExtend::ToDateTimeFrom1970(std::int64_t seconds, bool toLocalTime)
{
  const std::int64_t ticks = seconds * DateTime::ticksPerSecond;
  if (toLocalTime) return DateTime(ticksTo1970 + ticks, DateTime::Kind::Utc).ToLocal();
  return DateTime(ServerTicksTo1970() + ticks);
}

DateTime DateTimeExtend::Get0ClockTime(std::int64_t seconds, bool toLocalTime)
{
  return Get0ClockTime(ToDateTimeFrom1970(seconds, toLocalTime));
}

DateTime DateTimeExtend::Get0ClockTime(DateTime dt)
{
  // Cuts off the time of day, so 14:30 becomes 00:00 of the same date.
  return DateTime(dt.ticks() - dt.ticks() % DateTime::ticksPerDay);
}

int DateTimeExtend::BeginOfDay(int moment)
{
  return static_cast<int>(To1970Time(Get0ClockTime(moment, false), false));
}

bool DateTimeExtend::IsNewDay(int since)
{
  // Compares the starts of days, not the time passed: 23:59 to 00:01 is a new day, 00:01 to 23:59
  // isn't.
  return BeginOfDay(ServerTime::Now()) > BeginOfDay(since);
}
