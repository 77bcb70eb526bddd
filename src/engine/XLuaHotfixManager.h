#pragma once

#include <string>
#include <vector>

#include "core/SingleInstance.h"

// Knows the scripts that mend the game after its release. Their names stand in its template.
class XLuaHotfixManager : public SingleInstance<XLuaHotfixManager> {
  REFLECTED
 public:
  std::vector<std::string> hotFixScriptList;

  // Runs all in their order, each with globals of its own. What goes wrong in one is thrown, and keeps those
  // after it from running.
  static void HotFixAll();
};
