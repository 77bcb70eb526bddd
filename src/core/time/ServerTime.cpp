#include "core/time/ServerTime.h"

#include <algorithm>

#include "core/time/HeartBeat.h"

namespace {

constexpr std::int64_t latest = 2'100'000'000;  // durations are added to it, and an int ends in 2038

int Allowed(std::int64_t second)
{
  return static_cast<int>(std::clamp<std::int64_t>(second, 0, latest));
}

}  // namespace

int ServerTime::Until(int moment)
{
  constexpr std::int64_t farthest = 1'000'000'000;
  return static_cast<int>(std::clamp(std::int64_t(moment) - Now(), -farthest, farthest));
}

void ServerTime::SetServerSecond(int second)
{
  mServerSecond = Allowed(second);
  // Registering again starts a new full second.
  Heartbeat::HeartBeat::Instance()->RegistFunByTime(1, -1, {this, &ServerTime::Update});
}

void ServerTime::Update(int fireCount, const Args&)
{
  // The count is very high when the device's clock was set to another year.
  mServerSecond = Allowed(std::int64_t(mServerSecond) + fireCount);
}
