#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A date with its time of day: ticks of 100 ns since the beginning of the year 1, and whether they are meant
// in universal time or in that of this machine. Dates compare by their ticks alone.
class DateTime {
 public:
  enum class Kind { Unspecified, Utc, Local };
  static constexpr std::int64_t ticksPerSecond = 10'000'000;
  static constexpr std::int64_t ticksPerDay = 86400 * ticksPerSecond;

  DateTime() = default;
  explicit DateTime(std::int64_t ticks, Kind kind = Kind::Unspecified);  // held in the years 1 to 9999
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
  DateTime date() const { return DateTime(ticks_ - ticks_ % ticksPerDay, kind_); }  // at midnight
  // Between the zones. Unspecified ones are taken as of the other zone.
  DateTime ToLocal() const;
  DateTime ToUtc() const;

  // By a pattern of yyyy, MM, dd, HH, mm, ss, fff and other characters, or "g" for date and minute.
  std::string ToText(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;
  // None when the text doesn't follow the pattern or names no real date. A single letter takes one or two
  // digits.
  static std::optional<DateTime> FromText(std::string_view text,
                                          std::string_view pattern = "yyyy-MM-dd HH:mm:ss");

  friend bool operator==(DateTime a, DateTime b) { return a.ticks_ == b.ticks_; }
  friend auto operator<=>(DateTime a, DateTime b) { return a.ticks_ <=> b.ticks_; }
  friend std::int64_t operator-(DateTime a, DateTime b) { return a.ticks_ - b.ticks_; }  // in ticks

 private:
  std::int64_t ticks_ = 0;
  Kind kind_ = Kind::Unspecified;
};
