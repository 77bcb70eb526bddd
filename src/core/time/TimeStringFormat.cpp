/*
 * Turns a number of seconds into a short text such as "1h5m", and a Unix time into a date.
 * `Format` picks one of the two countdown styles. Both build their text from the helpers above,
 * which fill in the unit patterns that `SetUnits` stores for the whole program. A separate pattern
 * for minutes alone, if one is set, also switches `FormatCDTime` and `FormatAs` to the style that
 * leaves out zeros.
 */
#include "core/time/TimeStringFormat.h"

#include "platform/base/DateTime.h"
#include "platform/base/Format.h"

namespace {

constexpr int minute = 60, hour = 3600, day = 86400;

std::vector<std::string>& Units()
{
  static std::vector<std::string> units{"{0}d", "{0}h", "{0}m", "{0}s"};
  return units;
}
// Empty if the language has no form of its own for them.
std::string& MinutesAlone()
{
  static std::string minutes;
  return minutes;
}

std::string Days(int count)
{
  return Format(Units()[0], {count});
}
std::string Hours(int count)
{
  return Format(Units()[1], {count});
}
std::string Minutes(int count)
{
  return Format(Units()[2], {count});
}
std::string InSeconds(int count)
{
  return Format(Units()[3], {count});
}

}  // namespace

std::string TimeStringFormat::Format(int leftSeconds, int Mode)
{
  if (Mode == Mode_Simple) return FormatCDTime(leftSeconds);
  return Mode == Mode_Simple2 ? FormatCDTime2(leftSeconds) : "";
}

void TimeStringFormat::SetUnits(const std::vector<std::string>& units, const std::string& minutesAlone)
{
  // A list of another length is ignored, because the helpers read units 0 to 3 without a check.
  if (units.size() != Units().size()) return;
  Units() = units;
  // A form that equals the normal minutes, or has no place for the number, counts as none.
  const bool isOwnForm = minutesAlone != units[2] && minutesAlone.find("{0}") != minutesAlone.npos;
  MinutesAlone() = isOwnForm ? minutesAlone : "";
}

std::string TimeStringFormat::FormatAs(const std::string& text, const Args& units, int seconds)
{
  // With an own form for minutes, the given text and its units are not used.
  return MinutesAlone().empty() ? ::Format(text, units) : FormatCDTime(seconds);
}

std::string TimeStringFormat::FormatCDTime(int seconds)
{
  if (seconds < minute) return InSeconds(seconds % minute);
  if (!MinutesAlone().empty()) return FormatCDTime2(seconds);
  // 125 gives "2m5s", and 7200 gives "2h0m" in the line below.
  if (seconds < hour) return Minutes(seconds / minute) + InSeconds(seconds % minute);
  if (seconds < day) return Hours(seconds / hour) + Minutes(seconds % hour / minute);
  return Days(seconds / day) + Hours(seconds % day / hour);
}

std::string TimeStringFormat::FormatCDTime2(int seconds)
{
  const int days = seconds / day, hours = seconds % day / hour, minutes = seconds % hour / minute;
  const int rest = seconds % minute;
  const bool isMinutesOnly = minutes >= 1 && days < 1 && hours < 1 && rest < 1;
  if (isMinutesOnly && !MinutesAlone().empty()) return ::Format(MinutesAlone(), {minutes});
  std::string text;
  if (days >= 1) text += Days(days);
  if (hours >= 1) text += Hours(hours);
  // From one day on, minutes are dropped: 90300 gives "1d1h", not "1d1h5m". In the same way,
  // seconds are dropped from one hour on. For 0 the text stays empty.
  if (minutes >= 1 && days < 1) text += Minutes(minutes);
  if (rest >= 1 && minutes >= 0 && days < 1 && hours < 1) text += InSeconds(rest);
  return text;
}

std::string TimeStringFormat::FormatDateTime(std::int64_t seconds, int aimZone)
{
  // Marked as UTC, so that `ToLocal` below knows what it converts from.
  DateTime date = DateTime(DateTime(1970, 1, 1).ticks(), DateTime::Kind::Utc)
                      .AddTicks(seconds * DateTime::ticksPerSecond);
  if (aimZone == 1) date = date.ToLocal();
  return ::Format("{0:D4}-{1:D2}-{2:D2}", {date.year(), date.month(), date.day()});
}
