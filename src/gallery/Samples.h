#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <vector>

#include "platform/base/Value.h"

// A window as the gallery shows it: what it is opened with, after whatever had to be done for that.
struct Sample {
  std::string window;
  std::function<Args()> open = [] { return Args(); };
  std::string state = "";  // tells several of one window apart: "empty"
  float seconds = 1;       // until all of it is there

  void Show() const;  // it alone; should it fail, it fails for itself
  std::string name() const { return state.empty() ? window : window + ", " + state; }
};

// The samples of a feature. A list in a source file of this folder is all that they need:
//   const Samples orders{
//       {WindowName::OrderPanel, [] { return Args{OrderProxy::Instance()->GetBoardById(16020001)}; }}};
// They find the town of a player who is far on and owns a lot. A window without a sample opens with nothing.
struct Samples {
  Samples(std::initializer_list<Sample> list);
  // All with this in their names whose window has a layout.
  static std::vector<Sample> Find(const std::string& part);
  static bool Has(const std::string& name, const std::string& part);  // in any case of its letters
};
