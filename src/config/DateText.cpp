/*
 * Turns a moment into a written date through the text table: Day picks the pattern with or without
 * the year, and DayTime puts the clock time behind what Day returns.
 */
#include "config/DateText.h"

#include <cmath>

#include "config/TextOf.h"
#include "core/time/DateTimeExtend.h"
#include "core/time/ServerTime.h"

std::string DateText::Day(std::int64_t moment)
{
  constexpr std::int64_t halfYear = 182 * 86400;
  const std::int64_t now = ServerTime::Now();
  const auto local = [](std::int64_t time) { return DateTimeExtend::ToDateTimeFrom1970(time, true); };
  const DateTime date = local(moment);
  // Seen on 1 February, 31 December of the year before is 32 days away, well under the 182, and
  // stays without its year.
  const bool isClear = date.year() == local(now).year() || std::abs(moment - now) < halfYear;
  const std::string month = TextOf("month_" + std::to_string(date.month()));
  return TextOf(isClear ? "date" : "date_with_year", {date.day(), month, date.year()});
}

std::string DateText::DayTime(std::int64_t moment)
{
  return TextOf("date_and_time",
                {Day(moment), DateTimeExtend::ToDateTimeFrom1970(moment, true).ToText("HH:mm")});
}
