#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A date with the time of day, in units of 100 ns since the beginning of the year 1. It also knows whether it
// is in universal or in local time. Comparisons ignore that.
class DateTime {
 public:
  enum class Kind { Unspecified, Utc, Local };
  static constexpr std::int64_t ticksPerSecond = 10'000'000;
  static constexpr std::int64_t ticksPerDay = 86400 * ticksPerSecond;

  DateTime() = default;
  explicit DateTime(std::int64_t ticks, Kind kind = Kind::Unspecified);  // limited to the years 1 to 9999
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0);

  std::int64_t ticks() const { return ticks_; }
  Kind kind() const { return kind_; }
  int year() const;
  int month() const;
  int day() const;
  int dayOfWeek() const;  // 0 is Sunday
  int hour() const { return static_cast<int>(ticks_ / (3600 * ticksPerSecond) % 24); }
  int minute() const { return static_cast<int>(ticks_ / (60 * ticksPerSecond) % 60); }
  int second() const { return static_cast<int>(ticks_ / ticksPerSecond % 60); }
  int millisecond() const { return static_cast<int>(ticks_ / 10'000 % 1000); }

  DateTime AddTicks(std::int64_t ticks) const;
  DateTime AddSeconds(double seconds) const;
  DateTime AddDays(double days) const { return AddSeconds(days * 86400); }
  // The beginning of the day.
  DateTime date() const { return DateTime(ticks_ - ticks_ % ticksPerDay, kind_); }
  // Converts between universal and local time. If the kind is unspecified, the other one is assumed.
  DateTime ToLocal() const;
  DateTime ToUtc() const;

  // The pattern has yyyy, MM, dd, HH, mm, ss, fff and other characters. "g" gives the date, hours and
  // minutes.
  std::string ToText(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;
  // None when the text doesn't fit the pattern or isn't a real date. A single letter in the pattern accepts
  // one or two digits.
  static std::optional<DateTime> FromText(std::string_view text,
                                          std::string_view pattern = "yyyy-MM-dd HH:mm:ss");

  friend bool operator==(DateTime a, DateTime b) { return a.ticks_ == b.ticks_; }
  friend auto operator<=>(DateTime a, DateTime b) { return a.ticks_ <=> b.ticks_; }
  friend std::int64_t operator-(DateTime a, DateTime b) { return a.ticks_ - b.ticks_; }  // in units of 100 ns

 private:
  std::int64_t ticks_ = 0;
  Kind kind_ = Kind::Unspecified;
};
