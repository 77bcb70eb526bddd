#pragma once

#include <utility>

// Calls a callback if there is one. Only for scripts.
struct ActionX {
  template <class Action, class... A>
  static void InvokeRobustly(const Action& action, A&&... arguments)
  {
    if (action) action(std::forward<A>(arguments)...);
  }
};
