#pragma once

#include <string>

// What an item's id tells: its kind, names and pictures.
struct ID {
  static int ItemMainType(int itemDefId) { return itemDefId / 1'000'000; }
  static int ItemSubType(int itemDefId) { return itemDefId / 10'000; }
  static int ItemOrder(int itemDefId) { return itemDefId % 10'000; }
  static bool CheckIsDecorate(int id);
  // Turns "\u4e2d" into its character; broken ones are dropped.
  static std::string ParseUnicodeZhString(const std::string& str);
};
