#pragma once

#include <functional>
#include <string>

#include "platform/base/OrderedMap.h"

// The kit that reports crashes and exceptions. It runs only where the settings name an app for it.
struct CrashReports {
  enum class Severity { Plain, Info, Error };
  using Extras = OrderedMap<std::string, std::string>;

  static inline bool isInitialized = false;
  static inline std::function<Extras()> FindExtras;  // what each report also tells

  static void Init();
  static void SetUserId(const std::string& userId);
  static void ReportException(const std::string& name, const std::string& message,
                              const std::string& stack = "");
  static void PrintLog(Severity severity, const std::string& message);
  static void Crash(const char* kind);  // "Java", "Native" or "ANR", to try the kit
};
