#include "platform/outside/StandIns.h"

#include "platform/base/Clock.h"
#include "platform/base/Json.h"
#include "platform/base/Log.h"
#include "platform/device/Device.h"
#include "platform/scene/Scene.h"

namespace {

Json SdkAnswer()
{
  return Json::Object({{"msg", ""}, {"code", 0}, {"timestamp", 0}});
}

void TellGame(float seconds, const std::string& receiver, const Json& answer)
{
  Outside::Later(seconds, [receiver, text = answer.ToText()] {
    if (const auto object = Scene::Find("quorbelsdk")) object->Send(receiver, text);
  });
}

// The n-th text among the arguments; other arguments stand for things that only a phone has.
std::string TextArgument(const Args& arguments, size_t n)
{
  for (const Value& argument : arguments) {
    if (argument.Is<std::string>() && n-- == 0) return argument.As<std::string>();
  }
  return "";
}

Value Account(std::string_view method, const Args& arguments, const Outside::Answer&)
{
  static int gameId = 0;
  Json answer = SdkAnswer();
  if (method == "initSdk") {
    gameId = arguments.empty() ? 0 : arguments.back().As<int>();
    TellGame(0, "_initSdkCallBack", answer);
  } else if (method == "login") {
    answer["sdk_id"] = Device::id;
    for (const char* other : {"fb_id", "gg_id", "gc_id", "qb_id"}) answer[other] = "";
    answer["token"] = Device::id;
    answer["operation_type"] = 5;
    TellGame(0, "_loginCallBack", answer);
  } else if (method == "pay") {
    answer["sdk_id"] = Device::id;
    answer["game_id"] = gameId;
    answer["game_product_id"] = TextArgument(arguments, 0);
    answer["qb_order_id"] = "practice-" + std::to_string(Clock::UtcNow().ticks());
    answer["pay_type"] = "1";
    answer["currency"] = "USD";
    answer["amount"] = "0";
    TellGame(1, "_payCallBack", answer);
  }
  return method == "logout";
}

Value Note(std::string_view method, const Args&, const Outside::Answer&)
{
  Log::Write(Log::Level::Debug, "Outside service: " + std::string(method));
  return {};
}

Value Social(std::string_view method, const Args&, const Outside::Answer& answer)
{
  if (answer) Outside::Later(0, [answer] { answer(Args{"nobody is logged in to a social network", ""}); });
  if (method == "isInitialized") return true;
  if (method == "isLoggedIn") return false;
  return {};
}

}  // namespace

std::map<std::string, Outside::Service> StandIns()
{
  return {
      {"com.quorbel.sdk.unity.QbSDKUnityBridge", Account},
      {"com.quorbel.sdk.unity.QbDataAnalyticsSDKUnityBridge", Note},
      {"attribution", Note},
      {"crashes", Note},
      {"social", Social},
      {"push", Note},
  };
}
