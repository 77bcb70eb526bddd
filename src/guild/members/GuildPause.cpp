/*
 * Stores the time of leaving a guild in the device's preferences, under a key for each user id,
 * and works out the rest of the wait.
 */
#include "guild/members/GuildPause.h"

#include <algorithm>
#include <string>

#include "core/time/ServerTime.h"
#include "net/AppData.h"
#include "platform/device/Preferences.h"

namespace {

std::string QuitTimeKey()
{
  return "guild_quit:" + std::to_string(AppData::USER_ID);
}

}  // namespace

void GuildPause::Remember(int quitTime)
{
  if (quitTime != QuitTime()) Preferences::SetInt(QuitTimeKey(), quitTime);
}

int GuildPause::QuitTime()
{
  return Preferences::GetInt(QuitTimeKey());
}

int GuildPause::Left(int quitTime)
{
  // After an hour: -3600 + 86400 = 82800 seconds left. After more than a day the sum is negative
  // and becomes 0.
  return std::max(ServerTime::Until(quitTime) + length, 0);
}
