#pragma once

#include <string>

// Small values that outlive the program, by name. They are written to one JSON file: by `Save`, on quitting,
// and within a second after a change.
struct Preferences {
  static void Open(const std::string& file);  // until then they live in memory only
  static void Save();

  static bool Has(const std::string& name);
  static void Delete(const std::string& name);
  static int GetInt(const std::string& name, int otherwise = 0);
  static void SetInt(const std::string& name, int value);
  static std::string GetText(const std::string& name, const std::string& otherwise = "");
  static void SetText(const std::string& name, const std::string& value);
};
