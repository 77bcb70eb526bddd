#include "core/ServerTime.h"

#include "core/HeartBeat.h"

void ServerTime::SetServerSecond(int second)
{
  mServerSecond = second;
  // Registering it again begins a full second.
  Heartbeat::HeartBeat::Instance()->RegistFunByTime(1, -1, {this, &ServerTime::Update});
}

void ServerTime::Update(int fireCount, const Args&)
{
  mServerSecond += fireCount;
}
