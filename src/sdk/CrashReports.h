#pragma once

#include <functional>
#include <string>

#include "platform/base/OrderedMap.h"

// Reports crashes and exceptions to an outside service. It is only used when the settings contain an app id
// for it.
struct CrashReports {
  enum class Severity { Plain, Info, Error };
  using Extras = OrderedMap<std::string, std::string>;

  static inline bool isInitialized = false;
  static inline std::function<Extras()> FindExtras;  // finds the values that are added to each report

  static void Init();
  static void SetUserId(const std::string& userId);
  static void ReportException(const std::string& name, const std::string& message,
                              const std::string& stack = "");
  static void PrintLog(Severity severity, const std::string& message);
  static void Crash(const char* kind);  // "Java", "Native" or "ANR": crashes to test the kit
};
