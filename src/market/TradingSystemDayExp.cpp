/*
 * Sets the day's experience back to 0 once IsNewDay reports a new day, then stores when that day
 * began.
 */
#include "market/TradingSystemDayExp.h"

#include "core/time/DateTimeExtend.h"
#include "core/time/ServerTime.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(TradingSystemDayExp, exp, updateTime)

void TradingSystemDayExp::UpdateExp()
{
  if (!DateTimeExtend::IsNewDay(updateTime)) return;
  exp = 0;
  updateTime = DateTimeExtend::BeginOfDay(ServerTime::Now());
}
