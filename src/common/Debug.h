#pragma once

#include <string>

#include "platform/base/Log.h"

// The game's way to the log. What is only of interest to developers is dropped unless logging is switched on.
struct Debug {
  static void Log(const std::string& message) { ::Log::Write(::Log::Level::Info, message); }
  static void LogWarning(const std::string& message) { ::Log::Write(::Log::Level::Warning, message); }
  static void LogError(const std::string& message) { ::Log::Write(::Log::Level::Error, message); }
  static void ShowLogViewer();
};
