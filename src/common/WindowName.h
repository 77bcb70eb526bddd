#pragma once

#include <string>

// The names by which windows are opened.
struct WindowName {
  static constexpr const char* sMainPanel = "GameMainUI";
  static constexpr const char* ReportBugPanel = "ReportBugPanel";

  static std::string SLoginPanel();  // the login window depends on the settings
  static void SetSLoginPanel(const std::string& name);
};
