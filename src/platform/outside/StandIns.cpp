#include "platform/outside/StandIns.h"

#include "platform/base/Log.h"
#include "platform/outside/PracticeKit.h"

namespace {

Value Note(std::string_view method, const Args&, const Outside::Answer&)
{
  Log::Write(Log::Level::Debug, "Outside service: " + std::string(method));
  return {};
}

Value Social(std::string_view method, const Args&, const Outside::Answer& answer)
{
  // Later lets the caller finish before the answer arrives. The lambda holds its own copy of
  // `answer`, as the reference may be gone by then.
  if (answer) Outside::Later(0, [answer] { answer(Args{"nobody is logged in to a social network", ""}); });
  if (method == "isInitialized") return true;
  if (method == "isLoggedIn") return false;
  return {};
}

}  // namespace

std::map<std::string, Outside::Service> StandIns()
{
  return {
      {"com.quorbel.sdk.unity.QbSDKUnityBridge", PracticeKit::Do},
      {"com.quorbel.sdk.unity.QbDataAnalyticsSDKUnityBridge", Note},
      {"attribution", Note},
      {"crashes", Note},
      {"social", Social},
      {"push", Note},
  };
}
