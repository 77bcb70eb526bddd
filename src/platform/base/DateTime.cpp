/*
 * Converts between ticks, calendar dates and text. The time is stored only as ticks, so the parts
 * of a date are worked out from them, through the library's calendar that counts days from 1970.
 * Reading and writing text share `NextPart`, which walks through the pattern. Sums pass the
 * constructor that keeps the ticks within the years 1 to 9999.
 */
#include "platform/base/DateTime.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>

#include "platform/base/Text.h"

namespace {

constexpr std::int64_t mostTicks = 3652059 * DateTime::ticksPerDay - 1;  // the end of the year 9999
constexpr std::int64_t daysTo1970 = 719162;
constexpr std::int64_t secondsTo1970 = daysTo1970 * 86400;

std::chrono::year_month_day Calendar(std::int64_t ticks)
{
  return std::chrono::sys_days(std::chrono::days(ticks / DateTime::ticksPerDay - daysTo1970));
}

std::string_view PatternOf(std::string_view pattern)
{
  return pattern == "g" ? "MM/dd/yyyy HH:mm" : pattern;
}

bool IsPlace(char letter)
{
  return std::string_view("yMdHmsf").find(letter) != std::string_view::npos;
}

// Cuts off the next part of a pattern: a letter with its repetitions, or one other character.
std::string_view NextPart(std::string_view& pattern)
{
  // The pattern must not be empty. `yyyy-MM` is cut into `yyyy`, `-` and `MM`.
  const size_t size =
      IsPlace(pattern[0]) ? std::min(pattern.find_first_not_of(pattern[0]), pattern.size()) : 1;
  const std::string_view part = pattern.substr(0, size);
  pattern.remove_prefix(size);
  return part;
}

}  // namespace

DateTime::DateTime(std::int64_t ticks, Kind kind)
    : ticks_(std::clamp<std::int64_t>(ticks, 0, mostTicks)), kind_(kind)
{
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond)
{
  using namespace std::chrono;
  // The month must be from 1 to 12. A day past its end runs into the next month: 30 February 2023
  // becomes 2 March.
  const sys_days date = std::chrono::year(year) / month / day;
  const std::int64_t days = date.time_since_epoch().count() + daysTo1970;
  const std::int64_t seconds = days * 86400 + hour * 3600 + minute * 60 + second;
  *this = DateTime(seconds * ticksPerSecond + millisecond * 10'000);
}

int DateTime::year() const
{
  return static_cast<int>(Calendar(ticks_).year());
}

int DateTime::month() const
{
  return static_cast<int>(static_cast<unsigned>(Calendar(ticks_).month()));
}

int DateTime::day() const
{
  return static_cast<int>(static_cast<unsigned>(Calendar(ticks_).day()));
}

int DateTime::dayOfWeek() const
{
  // Day 0 counts as a Monday, so 1 is added to make Sunday 0.
  return static_cast<int>((ticks_ / ticksPerDay + 1) % 7);
}

DateTime DateTime::AddTicks(std::int64_t ticks) const
{
  std::int64_t sum = 0;
  // A sum that doesn't fit in 64 bits goes to the limit in the direction of `ticks`; the
  // constructor limits the others.
  if (__builtin_add_overflow(ticks_, ticks, &sum)) sum = ticks < 0 ? 0 : mostTicks;
  return DateTime(sum, kind_);
}

DateTime DateTime::AddSeconds(double seconds) const
{
  const double most = static_cast<double>(mostTicks);
  // Limited before the cast, which is undefined for a double out of range.
  return AddTicks(static_cast<std::int64_t>(std::clamp(seconds * ticksPerSecond, -most, most)));
}

DateTime DateTime::ToLocal() const
{
  if (kind_ == Kind::Local) return *this;
  const std::time_t seconds = ticks_ / ticksPerSecond - secondsTo1970;
  std::tm local = {};
  localtime_r(&seconds, &local);
  // The offset is the one at this moment, with summer time: two hours east of UTC add 7200 s.
  return DateTime(ticks_ + local.tm_gmtoff * ticksPerSecond, Kind::Local);
}

DateTime DateTime::ToUtc() const
{
  if (kind_ == Kind::Utc) return *this;
  std::tm local = {};
  local.tm_year = year() - 1900;
  local.tm_mon = month() - 1;
  local.tm_mday = day();
  local.tm_hour = hour();
  local.tm_min = minute();
  local.tm_sec = second();
  // Lets `mktime` find out whether summer time applies.
  local.tm_isdst = -1;
  const std::int64_t seconds = std::mktime(&local);
  // `mktime` knows only whole seconds, so the rest comes from the old ticks.
  return DateTime((seconds + secondsTo1970) * ticksPerSecond + ticks_ % ticksPerSecond, Kind::Utc);
}

std::string DateTime::ToText(std::string_view pattern) const
{
  std::string text;
  for (pattern = PatternOf(pattern); !pattern.empty();) {
    const std::string_view part = NextPart(pattern);
    std::string number;
    switch (part[0]) {
      case 'y':
        number = std::to_string(part.size() <= 2 ? year() % 100 : year());
        break;
      case 'M':
        number = std::to_string(month());
        break;
      case 'd':
        number = std::to_string(day());
        break;
      case 'H':
        number = std::to_string(hour());
        break;
      case 'm':
        number = std::to_string(minute());
        break;
      case 's':
        number = std::to_string(second());
        break;
      case 'f':
        // Adding a second puts a 1 in front and so keeps leading zeros: 50 ms are 500000 ticks,
        // which give 10500000, and `fff` takes `050` from it.
        number = std::to_string(ticksPerSecond + ticks_ % ticksPerSecond).substr(1, part.size());
        break;
      default:
        number = part;
    }
    if (number.size() < part.size()) number.insert(0, part.size() - number.size(), '0');
    text += number;
  }
  return text;
}

std::optional<DateTime> DateTime::FromText(std::string_view text, std::string_view pattern)
{
  int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0, fraction = 0;
  for (pattern = PatternOf(pattern); !pattern.empty();) {
    const std::string_view part = NextPart(pattern);
    std::string_view written = text.substr(0, part.size());
    const bool hasSecondDigit = text.size() > 1 && text[1] >= '0' && text[1] <= '9';
    // With `H:mm`, `7:05` gives 7, as a colon follows, and `17:05` gives 17.
    if (part.size() == 1 && hasSecondDigit && IsPlace(part[0])) written = text.substr(0, 2);
    text.remove_prefix(written.size());
    // The index also selects the variable in `values`, so both must have the same order: `H` is 3
    // and sets `hour`.
    const size_t place = std::string_view("yMdHmsf").find(part[0]);
    if (place == std::string_view::npos) {
      if (written != part) return std::nullopt;
      continue;
    }
    const bool hasDigits =
        written.size() >= part.size() && written.find_first_not_of("0123456789") == std::string_view::npos;
    const auto number = hasDigits ? Text::ToNumber<int>(written) : std::nullopt;
    if (!number) return std::nullopt;
    int* const values[] = {&year, &month, &day, &hour, &minute, &second, &fraction};
    *values[place] = *number;
    // Scales to ticks: `250` for `fff` becomes 2500000, a quarter of a second.
    if (part[0] == 'f')
      fraction = static_cast<int>(*number * std::pow(10, 7 - static_cast<int>(part.size())));
  }
  // The date is checked here, because the constructor would turn 30 February into a day in March.
  const bool isReal = text.empty() && year >= 1 && (std::chrono::year(year) / month / day).ok() &&
                      hour < 24 && minute < 60 && second < 60;
  if (!isReal) return std::nullopt;
  return DateTime(year, month, day, hour, minute, second).AddTicks(fraction);
}
