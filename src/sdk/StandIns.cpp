/*
 * Registers a replacement for each listed outside service while static objects are initialised, so
 * no start-up code has to call it.
 */
#include "sdk/StandIns.h"

#include "platform/base/Log.h"
#include "sdk/PracticeKit.h"
#include "sdk/PracticeNetwork.h"

namespace {

Value Note(std::string_view method, const Args&, const Outside::Answer&)
{
  Log::Write(Log::Level::Debug, "Outside service: " + std::string(method));
  // The answer callback is never called, so a caller that waits for one hears nothing.
  return {};
}

const bool areKnown = [] {
  for (const auto& [service, standIn] : StandIns()) Outside::Provide(service, standIn);
  return true;
}();

}  // namespace

std::map<std::string, Outside::Service> StandIns()
{
  return {
      {"com.quorbel.sdk.unity.QbSDKUnityBridge", PracticeKit::Do},
      {"com.quorbel.sdk.unity.QbDataAnalyticsSDKUnityBridge", Note},
      {"attribution", Note},
      {"crashes", Note},
      {"social", PracticeNetwork::Do},
      {"push", Note},
  };
}
