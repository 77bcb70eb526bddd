#pragma once

#include <cstddef>
#include <string_view>
#include <typeinfo>

// Logs the current exception with the place where it happened. There are other versions for objects,
// callbacks and bindings.
void ReportError(std::string_view place);
void ReportError(const std::type_info& type);
inline void ReportError(std::nullptr_t)
{
  ReportError(std::string_view());
}

// Runs code that may throw. An exception is logged and ends only this call; then the result is false.
//   Guard(typeid(*feature), [&] { feature->Begin(); });
template <class Place, class F>
bool Guard(const Place& place, F&& call)
{
  try {
    call();
    return true;
  } catch (...) {
    ReportError(place);
    return false;
  }
}
