/*
 * Checks the texts made from durations and counts, and the parsing of lists, URLs and quoted
 * strings. The units of TimeStringFormat are shared state: each test sets those it needs first,
 * and the results of all later calls depend on them.
 */
#include <gtest/gtest.h>

#include "core/basics/StringFormat.h"
#include "core/grid/StringX.h"
#include "core/time/TimeStringFormat.h"

namespace {

TEST(TimeStringFormat, WritesTwoUnitsAtMost)
{
  const std::vector<std::string> english{"{0}d", "{0}h", "{0}m", "{0}s"};
  TimeStringFormat::SetUnits(english);
  constexpr int day = 86400;
  struct Case {
    int seconds;
    const char *full, *brief;
  };
  // Mode 0 keeps a zero in the second unit and mode 1 leaves it out. Smaller units are cut off,
  // not rounded: a day and 3661 seconds is 1d 1h 1m 1s, written as "1d1h".
  const Case cases[] = {{0, "0s", ""},
                        {59, "59s", "59s"},
                        {60, "1m0s", "1m"},
                        {61, "1m1s", "1m1s"},
                        {3599, "59m59s", "59m59s"},
                        {3600, "1h0m", "1h"},
                        {3661, "1h1m", "1h1m"},
                        {day - 1, "23h59m", "23h59m"},
                        {day, "1d0h", "1d"},
                        {day + 3661, "1d1h", "1d1h"},
                        {-5, "-5s", ""}};
  for (const auto& [seconds, full, brief] : cases) {
    EXPECT_EQ(TimeStringFormat::Format(seconds, 0), full) << seconds;
    EXPECT_EQ(TimeStringFormat::Format(seconds, 1), brief) << seconds;
    EXPECT_EQ(TimeStringFormat::Format(seconds, 2), "");
  }
  EXPECT_EQ(TimeStringFormat::FormatDateTime(0, 0), "1970-01-01");
  TimeStringFormat::SetUnits({"{0}天", "{0}时", "{0}分", "{0}秒"});
  EXPECT_EQ(TimeStringFormat::Format(day + 3661, 0), "1天1时");
  // These are bare keys without a `{0}`, so the call must leave the former units in place.
  TimeStringFormat::SetUnits({"time_units"}, "time_minutes");  // a language without these texts
  EXPECT_EQ(TimeStringFormat::Format(61, 0), "1分1秒");
  TimeStringFormat::SetUnits(english);
}

TEST(TimeStringFormat, LeavesOutZerosInChinese)
{
  // The last argument is the unit for whole minutes: 900 seconds gives "15分钟", but 905 gives
  // "15分5秒".
  TimeStringFormat::SetUnits({"{0}天", "{0}小时", "{0}分", "{0}秒"}, "{0}分钟");
  constexpr int minute = 60, hour = 3600, day = 86400;
  const std::pair<int, const char*> cases[] = {
      {0, "0秒"},           {15 * minute, "15分钟"},           {15 * minute + 5, "15分5秒"},
      {hour, "1小时"},      {hour + 37 * minute, "1小时37分"}, {day, "1天"},
      {day + minute, "1天"}};
  for (const auto& [seconds, text] : cases) {
    EXPECT_EQ(TimeStringFormat::FormatCDTime(seconds), text);
    // With Chinese units the pattern and its values are ignored; with the English ones below they
    // are used.
    EXPECT_EQ(TimeStringFormat::FormatAs("{0}h {1}min", {0, 0}, seconds), text);
  }
  TimeStringFormat::SetUnits({"{0}d", "{0}h", "{0}m", "{0}s"}, "{0}m");
  EXPECT_EQ(TimeStringFormat::FormatCDTime(15 * minute), "15m0s");
  EXPECT_EQ(TimeStringFormat::FormatAs("{0}h {1}min", {0, 15}, 15 * minute), "0h 15min");
}

TEST(StringX, WritesLargeCountsShort)
{
  // The unit is chosen before rounding, so 9999 becomes "10.0k" and not "1.0w".
  const std::pair<int, const char*> cases[] = {{999, "999"},    {1000, "1.0k"},  {1500, "1.5k"},
                                               {9999, "10.0k"}, {10000, "1.0w"}, {12345, "1.2w"}};
  for (const auto& [count, text] : cases) EXPECT_EQ(StringX::Quantize(count), text);
}

TEST(StringX, ReadsLists)
{
  EXPECT_EQ(StringX::ToListInt("\"[3,x,7]\""), (std::vector<int>{3, 7}));
  EXPECT_TRUE(StringX::ToListInt("").empty());
  EXPECT_EQ(StringX::ListIntToString({3, 7}), "3,7");
  // Each character of ":-" separates, and the missing fourth number is filled with -1.
  EXPECT_EQ(StringX::Split(" 4:5-6 ", ":-", 4, -1), (std::vector<int>{4, 5, 6, -1}));
  EXPECT_EQ(StringFormat::ToIntList(R"([1, "2",x,3])"), (std::vector<int>{1, 2, 3}));
}

TEST(StringX, CleansTexts)
{
  // Only the outer pair of quotation marks goes.
  EXPECT_EQ(StringX::WipeQuotationMark("\"a\"b\""), "a\"b");
  EXPECT_EQ(StringX::RemoveEmoji("a🌷b🚀花☀"), "ab花☀");
  // The value ends at `#`, so the second `dev` is not read, and `%20` is decoded.
  EXPECT_EQ(StringX::GetParam("http://h/p?a=1&dev=x%20y#dev=2", "dev"), "x y");
  EXPECT_EQ(StringX::GetParam("http://h/p", "dev"), "");
}

TEST(StringFormat, ColoursWhatFallsShort)
{
  EXPECT_EQ(StringFormat::FormatFontColorStr(3, 5, "f00", "fff"), "[f00]3[-][fff]/5[-]");
  EXPECT_EQ(StringFormat::FormatFontColorStr(5, 5, "f00", "fff"), "[fff]5[-][fff]/5[-]");
  // A negative requirement means that there is none, so the count stands alone without colours.
  EXPECT_EQ(StringFormat::FormatFontColorStr(7, -1, "f00", "fff"), "7");
}

}  // namespace
