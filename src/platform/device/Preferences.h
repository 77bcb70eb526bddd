#pragma once

#include <string>

// Small values that are kept after the program ends, by their names. They are in a JSON file, which is
// written by `Save`, at the end of the program, and within a second after a change.
struct Preferences {
  static void Open(const std::string& file);  // before this call they are only in memory
  static void Save();

  static bool Has(const std::string& name);
  static void Delete(const std::string& name);
  static int GetInt(const std::string& name, int otherwise = 0);
  static void SetInt(const std::string& name, int value);
  static std::string GetText(const std::string& name, const std::string& otherwise = "");
  static void SetText(const std::string& name, const std::string& value);
};
