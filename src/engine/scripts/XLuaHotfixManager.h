#pragma once

#include <string>
#include <vector>

#include "core/basics/SingleInstance.h"

// Runs the scripts that mend the game after its release. Its layout lists their names.
class XLuaHotfixManager : public SingleInstance<XLuaHotfixManager> {
  REFLECTED
 public:
  std::vector<std::string> hotFixScriptList;

  // Runs all patches in order, each with global variables of its own. When one fails, this throws, and the
  // later ones don't run.
  static void HotFixAll();
};
