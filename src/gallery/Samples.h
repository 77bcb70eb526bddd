#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <vector>

#include "platform/base/Macros.h"
#include "platform/base/Value.h"

// A window for the gallery. `open` prepares the data and returns the arguments.
struct Sample {
  std::string window;
  std::function<Args()> open = [] { return Args(); };
  std::string state = "";  // distinguishes several samples of a window, for example "empty"
  float seconds = 1;       // how long to wait until everything is visible

  void Show() const;  // closes other windows first; a failure here doesn't stop the gallery
  std::string name() const { return state.empty() ? window : window + ", " + state; }
};

// The samples of a feature. A feature needs only such a list in a source file of this folder:
//   REGISTER Samples{
//       {WindowName::OrderPanel, [] { return Args{OrderProxy::Instance()->GetBoardById(16020001)}; }}};
// The samples run in the town of a player with a high level who owns a lot. Windows without a sample open
// without arguments.
struct Samples {
  Samples(std::initializer_list<Sample> list);
  // All samples with this text in their names whose window has a layout.
  static std::vector<Sample> Find(const std::string& part);
  static bool Has(const std::string& name, const std::string& part);  // ignores upper and lower case
};
