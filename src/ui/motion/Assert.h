#pragma once

#include <string_view>

#include "platform/base/Ref.h"

namespace UI::Util {

// Animations check their targets with this. It only returns false and reports nothing.
struct Assert {
  static bool AssertNotNull(const Ref<Tracked>& target) { return static_cast<bool>(target); }
  static bool AssertString(std::string_view target) { return !target.empty(); }
};

}  // namespace UI::Util
