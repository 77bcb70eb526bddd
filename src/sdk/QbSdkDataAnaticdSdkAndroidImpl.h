#pragma once

#include "platform/base/Value.h"
#include "sdk/AbsQbDataAnalyticsSdk.h"

// The kit on Android: static methods of a Java class.
class QbSdkDataAnaticdSdkAndroidImpl : public AbsQbDataAnalyticsSdk {
  REFLECTED
 public:
  static inline const std::string className = "com.quorbel.sdk.unity.QbDataAnalyticsSDKUnityBridge";

#define CALL(name, parameters, ...) \
  void name parameters override     \
  {                                 \
    Call(#name, {__VA_ARGS__});     \
  }
#include "sdk/analytics.def"
#undef CALL

 private:
  // Converts an argument to the type that Java needs.
  struct Argument : Value {
    template <class T>
    Argument(const T& value) : Value(value)
    {
    }
    Argument(const Counts& counts);
  };

  static void Call(const char* method, const std::vector<Argument>& arguments);
};
