/*
 * Posts signed reports of the game's start until the player is logged in: `Post` builds and signs
 * the text, and a routine sends it in the background.
 */
#include "sdk/WayLaidTransmitter.h"

#include "config/AppConst.h"
#include "config/VadiriZuz.h"
#include "core/basics/Util.h"
#include "platform/base/Json.h"
#include "platform/device/WebRequest.h"

REFLECT(WayLaidTransmitter, Component)

void WayLaidTransmitter::Post(const analyte& a)
{
  if (!Kel::AppConst::WaylaidLogEnable() || analyte::FindPlayer().isLoggedIn) return;
  json = a.ToJson();
  // The hash covers exactly this text, so `json` must go out unchanged.
  md5 = Kel::Util::md5(json + VadiriZuz::ConstString("WaylaidMD5Suffix"));
  StartRoutine(post(json, md5));
}

// Takes copies, as a later report may overwrite the members while this one is being sent.
Routine WayLaidTransmitter::post(std::string content, std::string md5)
{
  const std::string host = VadiriZuz::ParameterizeString("WAYLAID_HOST");
  if (host.empty()) co_return;
  const Json body = Json::Object({{"content", content}, {"secret", md5}});
  const auto request = WebRequest::Post(host, body.ToText(), httpHead);
  co_await *request;
}
