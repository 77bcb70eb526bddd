#pragma once

#include <map>
#include <string>

#include "platform/outside/Outside.h"

// What stands in for each outside service in a game without any of the kits:
//
//   com.quorbel.sdk.unity.QbSDKUnityBridge   account and payment. Answers are messages with a JSON text to
//   the
//                                            object "quorbelsdk"; everybody logs in and every purchase is
//                                            paid.
//   com.quorbel.sdk.unity.QbDataAnalyticsSDKUnityBridge, attribution, crashes
//                                            take everything and note the method in the log.
//   social                                   "isInitialized" true, "isLoggedIn" false. All that asks for an
//                                            answer gets a list: an error text, then the result.
//   push                                     takes reminders and shows none.
std::map<std::string, Outside::Service> StandIns();
