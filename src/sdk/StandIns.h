#pragma once

#include <map>
#include <string>

#include "platform/outside/Outside.h"

// What stands in for each outside service in a game without any of the kits:
//
//   com.quorbel.sdk.unity.QbSDKUnityBridge   accounts and payments, see `PracticeKit`
//   com.quorbel.sdk.unity.QbDataAnalyticsSDKUnityBridge, attribution, crashes
//                                            take everything and note the method in the log.
//   social                                   see `PracticeNetwork`
//   push                                     takes reminders and shows none.
std::map<std::string, Outside::Service> StandIns();
