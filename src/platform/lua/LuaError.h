#pragma once

#include <stdexcept>

// An error in a script, or in a function that it calls. The text ends with the call stack of the script.
struct LuaError : std::runtime_error {
  using std::runtime_error::runtime_error;
};
