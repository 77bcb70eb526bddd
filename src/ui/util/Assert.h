#pragma once

#include <string_view>

#include "platform/base/Ref.h"

namespace UI::Util {

// What animations ask of their targets before they touch them. A false answer is all that follows.
struct Assert {
  template <class T>
  static bool AssertNotNull(const Ref<T>& target)
  {
    return static_cast<bool>(target);
  }
  static bool AssertString(std::string_view target) { return !target.empty(); }
};

}  // namespace UI::Util
