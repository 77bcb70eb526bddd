#include "core/ServerTime.h"

#include <algorithm>

#include "core/HeartBeat.h"

int ServerTime::Until(int moment)
{
  constexpr std::int64_t farthest = 1'000'000'000;
  return static_cast<int>(std::clamp(std::int64_t(moment) - Now(), -farthest, farthest));
}

void ServerTime::SetServerSecond(int second)
{
  constexpr int latest = 2'100'000'000;  // durations are added to it, and an int ends in 2038
  mServerSecond = std::clamp(second, 0, latest);
  // Registering again starts a new full second.
  Heartbeat::HeartBeat::Instance()->RegistFunByTime(1, -1, {this, &ServerTime::Update});
}

void ServerTime::Update(int fireCount, const Args&)
{
  mServerSecond += fireCount;
}
