/*
 * Offers the analytics calls as static functions that forward to the shared object from
 * getInstance.
 */
#pragma once

#include "sdk/AbsQbDataAnalyticsSdk.h"

// The analytics kit:
//   QbDataAnalyticsSDK::logTutorialStep(coins, gems, level, area, 3);
class QbDataAnalyticsSDK {
 public:
  using Counts = AbsQbDataAnalyticsSdk::Counts;

  static AbsQbDataAnalyticsSdk* getInstance();

// The arguments after the parameters are the names to pass on.
#define CALL(name, parameters, ...)   \
  static void name parameters         \
  {                                   \
    getInstance()->name(__VA_ARGS__); \
  }
#include "sdk/analytics.def"
#undef CALL
};
