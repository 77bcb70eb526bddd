/*
 * Checks DateTime as a calendar, as a reader and writer of patterns, and across time zones. Values
 * out of range are held at the limits, whereas text that doesn't fit its pattern gives no date at
 * all.
 */
#include "platform/base/DateTime.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>

TEST(DateTime, KnowsTheCalendar)
{
  EXPECT_EQ(DateTime(1970, 1, 1).ticks(), 621355968000000000);
  const DateTime date(2024, 2, 29, 23, 59, 58, 7);
  EXPECT_EQ(date.ToText(), "2024-02-29 23:59:58");
  EXPECT_EQ(date.ToText("HH:mm:ss:fff"), "23:59:58:007");
  EXPECT_EQ(date.ToText("g"), "02/29/2024 23:59");
  EXPECT_EQ(date.dayOfWeek(), 4);
  EXPECT_EQ(date.AddSeconds(2).ToText(), "2024-03-01 00:00:00");
  EXPECT_EQ(date.date(), DateTime(2024, 2, 29));
  // Results stop at the ends of the calendar instead of overflowing: year 9999 above, tick 0
  // below.
  EXPECT_EQ(DateTime(5).AddDays(1e9).year(), 9999);
  EXPECT_EQ(DateTime(5).AddTicks(-6).ticks(), 0);
}

TEST(DateTime, ReadsWhatFollowsThePattern)
{
  EXPECT_EQ(DateTime::FromText("2024-02-29 01:02:03"), DateTime(2024, 2, 29, 1, 2, 3));
  // Parts that the pattern lacks are taken from the first of January of year 1.
  EXPECT_EQ(DateTime::FromText("07:08:09:010", "HH:mm:ss:fff"), DateTime(1, 1, 1, 7, 8, 9, 10));
  EXPECT_EQ(DateTime::FromText("2024-1-12 20:00", "yyyy-M-d HH:mm"), DateTime(2024, 1, 12, 20));
  for (const char* text : {"", "2023-02-29 00:00:00", "2024-02-29", "2024-02-29 01:02:03x",
                           "2024-02-29 24:00:00", "0000-01-01 00:00:00", "2024-+2-29 00:00:00"}) {
    EXPECT_FALSE(DateTime::FromText(text)) << text;
  }
}

TEST(DateTime, ChangesZones)
{
  const char* before = std::getenv("TZ");
  // Copied, because setenv may invalidate the text that getenv returned.
  const std::string zone = before ? before : "";
  setenv("TZ", "XYZ-2", 1);  // two hours ahead of universal time
  tzset();
  const DateTime utc(DateTime(2024, 1, 1, 23).ticks(), DateTime::Kind::Utc);
  EXPECT_EQ(utc.ToLocal().ToText(), "2024-01-02 01:00:00");
  EXPECT_EQ(utc.ToLocal().ToUtc(), utc);
  EXPECT_EQ(utc.ToUtc(), utc);
  // A date without a kind counts as local time, so midnight goes back two hours.
  EXPECT_EQ(DateTime(2024, 1, 1).ToUtc().ToText(), "2023-12-31 22:00:00");
  // An unset variable differs from an empty one, so each case is restored in its own way for later
  // tests.
  before ? setenv("TZ", zone.c_str(), 1) : unsetenv("TZ");
  tzset();
}
