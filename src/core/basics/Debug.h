#pragma once

#include <exception>
#include <string>

#include "platform/base/Format.h"
#include "platform/base/Log.h"

// Writes to the log. Messages for developers are only written when logging is switched on.
struct Debug {
  static bool isDebugBuild();

  static void Log(const std::string& message) { ::Log::Write(::Log::Level::Info, message); }
  static void LogWarning(const std::string& message) { ::Log::Write(::Log::Level::Warning, message); }
  static void LogError(const std::string& message) { ::Log::Write(::Log::Level::Error, message); }
  static void LogException(const std::exception& exception) { LogError(exception.what()); }
  static void LogFormat(const std::string& format, const Args& args) { Log(Format(format, args)); }
  static void LogWarningFormat(const std::string& format, const Args& args)
  {
    LogWarning(Format(format, args));
  }
  static void LogErrorFormat(const std::string& format, const Args& args) { LogError(Format(format, args)); }
  static void ShowLogViewer();

  static void Assert(bool condition);  // throws when the condition is false
};
