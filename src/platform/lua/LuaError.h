#pragma once

#include <stdexcept>

// What goes wrong in a script, or in a call that it makes; the text ends with the script's own call stack.
struct LuaError : std::runtime_error {
  using std::runtime_error::runtime_error;
};
