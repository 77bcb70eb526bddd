/*
 * Builds one line of named fields, each closed by "|", from the device, the screen and the
 * settings.
 */
#include "engine/tools/SystemInfoX.h"

#include "config/AppConst.h"
#include "platform/base/Format.h"
#include "platform/base/Text.h"
#include "platform/device/Application.h"
#include "platform/device/Device.h"
#include "platform/drawing/Screen.h"

std::string SystemInfoX::Formatted()
{
  return Format(
      "device:{0}|debug:{1}|os:{2}|width:{3}|height:{4}|memory:{5}|network:{6}|deviceId:{7}|",
      {Text::Replace(Device::model, "|", " "), Kel::AppConst::PhonomaniaMode ? "True" : "False", formatOS(),
       Screen::width, Screen::height, Device::memoryMB, internetReachability(), Device::id});
}

int SystemInfoX::formatOS()
{
  if (Application::platform == "IPhonePlayer") return 1;
  return Application::platform == "Android" ? 4 : 6;
}

std::string SystemInfoX::internetReachability()
{
  // Every state other than `Carrier` is reported as "wifi".
  return Device::network() == Device::Network::Carrier ? "3G/4G" : "wifi";
}
