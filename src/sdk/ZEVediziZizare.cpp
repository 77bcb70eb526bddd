/*
 * Sends the same few player events to two outside kits, each in its own form. Attribution events
 * depend only on their switch, while social ones also need a kit that has started. `Init` gives
 * the attribution kit its keys and the device's id, and reports a step of the game's start.
 */
#include "sdk/ZEVediziZizare.h"

#include "config/VadiriZuz.h"
#include "platform/base/Text.h"
#include "platform/device/Device.h"
#include "platform/outside/Outside.h"
#include "sdk/WayLaidTransmitter.h"

namespace {

constexpr const char* unknown = "null";
constexpr int toldLevel = 10;

// `values` contains a name, its value, the next name and so on.
void TellAttribution(const char* event, const Args& values = {})
{
  if (ZEVediziZizare::enableAttribution) Outside::Call("attribution", "trackEvent", {event, values});
}

bool HearsSocialNetwork()
{
  return ZEVediziZizare::enableSocial && Outside::Call("social", "isInitialized").As<bool>();
}

void TellSocialNetwork(const char* event, const Args& values = {})
{
  if (!HearsSocialNetwork()) return;
  Args arguments{event};
  // The names and values travel as one nested list: level 10 gives {"LevelUp", {"level", 10}},
  // while a login gives just {"Login"}.
  if (!values.empty()) arguments.push_back(values);
  Outside::Call("social", "logAppEvent", arguments);
}

}  // namespace

std::string ZEVediziZizare::Get_Device_ID()
{
  return Device::id.empty() ? unknown : Device::id;
}

// Never send the real number: it can't be changed and identifies the phone, and nobody needs it.
std::string ZEVediziZizare::GetIMEI()
{
  return unknown;
}

void ZEVediziZizare::Init()
{
  if (!enableAttribution) return;
  const std::string kit = "attribution", imei = GetIMEI(), device = Get_Device_ID();
  Outside::Call(kit, "setIsDebug", {VadiriZuz::ParameterizeBool("LogEnable")});
  // Skipped as long as `GetIMEI` returns "null". `imei` is a std::string, so this compares the
  // text, not the pointers.
  if (imei != unknown) Outside::Call(kit, "setImeiData", {imei});
  if (device != unknown) Outside::Call(kit, "setAndroidIdData", {device});
  Outside::Call(kit, "init", {VadiriZuz::ParameterizeString("AttributionDevKey")});
  Outside::Call(kit, "setAppID", {VadiriZuz::ParameterizeString("AttributionAppId")});
  // Reached only with attribution switched on; otherwise step 7 is absent from the start reports.
  WayLaidTransmitter::PostStep(7, "activate");
}

void ZEVediziZizare::LogRegister()
{
  TellAttribution("af_complete_registration");
  TellSocialNetwork("fb_mobile_complete_registration", {"fb_registration_method", "Quorbel SDK"});
}

void ZEVediziZizare::LogGameLoggedIn()
{
  TellAttribution("af_login");
  TellSocialNetwork("Login");
}

void ZEVediziZizare::LogTutorialComplete()
{
  TellAttribution("af_tutorial_completion", {"af_success", "success"});
  TellSocialNetwork("fb_mobile_tutorial_completion", {"fb_success", 1});
}

void ZEVediziZizare::LogLevelUp(int level)
{
  if (level != toldLevel) return;
  // One kit gets the level as the text "10", the other as the number 10.
  TellAttribution("af_level__achieved", {"af_level", std::to_string(level)});
  TellSocialNetwork("LevelUp", {"level", level});
}

void ZEVediziZizare::LogPurchase(const std::string& currency, const std::string& costNum,
                                 const std::string& productId)
{
  TellAttribution("af_purchase",
                  {"af_revenue", costNum, "af_content_id", productId, "af_currency", currency});
  // The social network takes a number: "4.99" goes out as the float 4.99. A text that can't be
  // read as a number has already reached the attribution kit above, but isn't sent here.
  const auto amount = Text::ToNumber<double>(costNum);
  if (!amount || !HearsSocialNetwork()) return;
  Outside::Call("social", "logPurchase",
                {static_cast<float>(*amount), currency, Args{"fb_content_id", productId}});
}
