#include "market/TradingSystemDayExp.h"

#include "core/DateTimeExtend.h"
#include "core/ServerTime.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(TradingSystemDayExp, exp, updateTime)

void TradingSystemDayExp::UpdateExp()
{
  constexpr int day = 86400;
  const auto beginOfDay = [](int moment) {
    return DateTimeExtend::To1970Time(DateTimeExtend::Get0ClockTime(moment, false), false);
  };
  const auto today = beginOfDay(ServerTime::Now());
  if (today < beginOfDay(updateTime) + day) return;
  exp = 0;
  updateTime = static_cast<int>(today);
}
