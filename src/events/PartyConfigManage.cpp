#include "events/PartyConfigManage.h"

#include "core/ServerTime.h"

int PartyConfigManage::GetOpenTime()
{
  constexpr int later = 2;  // so that the server has opened it too
  return eventConfig ? ServerTime::Until(eventConfig->starting) + later : 0;
}
