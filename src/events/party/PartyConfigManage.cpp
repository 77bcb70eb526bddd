#include "events/party/PartyConfigManage.h"

#include "core/time/ServerTime.h"

int PartyConfigManage::GetOpenTime()
{
  constexpr int later = 2;  // seconds, so that the server has surely opened the fair too
  return eventConfig ? ServerTime::Until(eventConfig->starting) + later : 0;
}
