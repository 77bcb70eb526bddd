#include "market/TradingSystemDayExp.h"

#include "core/DateTimeExtend.h"
#include "core/ServerTime.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(TradingSystemDayExp, exp, updateTime)

void TradingSystemDayExp::UpdateExp()
{
  const int today = DateTimeExtend::BeginOfDay(ServerTime::Now());
  if (today <= DateTimeExtend::BeginOfDay(updateTime)) return;
  exp = 0;
  updateTime = today;
}
