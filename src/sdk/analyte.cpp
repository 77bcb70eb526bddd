/*
 * Builds the JSON of a report about the game's start. Creating an `analyte` first fills its
 * `Message` with the device, the time and the player's state, then adds the step. `ToJson` puts
 * the finished message inside an outer record with the filter, channel and level from the
 * configuration.
 */
#include "sdk/analyte.h"

#include "config/AppConst.h"
#include "config/UpdateStateManager.h"
#include "config/VadiriZuz.h"
#include "core/basics/NotiConst.h"
#include "core/basics/Util.h"
#include "platform/base/Clock.h"
#include "platform/base/Json.h"
#include "platform/base/Text.h"
#include "platform/device/Device.h"
#include "platform/device/Preferences.h"
#include "sdk/ZEVediziZizare.h"

// Members are set in the order of their declaration, so `time` must stay declared before `rtime`,
// which falls back to it when no installation time is stored. A game id that isn't a number
// becomes 0.
analyte::Message::Message()
    : game_id(Text::ToNumber<int>(Kel::AppConst::gameId()).value_or(0)),
      area_id(VadiriZuz::ConstValue("WaylaidArea_id")),
      uid(ZEVediziZizare::Get_Device_ID()),
      time(Clock::UtcNow().ToText()),
      rtime(Preferences::GetText(NotiConst::InstalledKey, time)),
      ip(Device::address)
{
  // `coin`, `cash` and `level` have no initial values, so they must be set here. Until the session
  // replaces `FindPlayer`, they become 0, 0 and 1.
  const StartedPlayer player = FindPlayer();
  coin = player.coin;
  cash = player.cash;
  level = player.level;
}

std::string analyte::Message::ToJson() const
{
  return Json::Object({{"game_id", game_id},
                       {"area_id", area_id},
                       {"uid", uid},
                       {"time", time},
                       {"cash", cash},
                       {"coin", coin},
                       {"level", level},
                       {"rtime", rtime},
                       // Don't send the session's token: with it somebody else could play as this player.
                       {"token", Json()},
                       {"ip", ip},
                       {"tid", tid},
                       {"item", item},
                       {"value", static_cast<double>(value)},
                       {"value2", static_cast<double>(value2)},
                       {"act", act},
                       {"uuid", ""}})
      .ToText();
}

analyte::analyte(int step, const std::string& act)
    : filter(VadiriZuz::ConstString("WaylaidFilter")),
      time(static_cast<int>(Kel::Util::GetTime() / 1000)),
      channel(VadiriZuz::ConstString("WaylaidChannel")),
      level(VadiriZuz::ConstValue("WaylaidLevel"))
{
  message.item = std::to_string(step);
  message.act = act;
  // Step 7 with "activate" gives item "7" and an empty `tid`; other acts also carry the resource
  // version.
  if (act != "activate") message.tid = Kel::UpdateStateManager::ShowResourceVersion();
}

// `message` goes in as a text, not as an object, so its quotes are escaped and a reader has to
// parse it separately.
std::string analyte::ToJson() const
{
  return Json::Object({{"filter", filter},
                       {"time", time},
                       {"channel", channel},
                       {"level", level},
                       {"message", message.ToJson()}})
      .ToText();
}
