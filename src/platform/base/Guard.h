#pragma once

#include <cstddef>
#include <string_view>
#include <typeinfo>

// Logs the exception that is being handled, with the place that it came from. Other kinds of places have
// their own beside them: an object, a callback, a binding.
void ReportError(std::string_view place);
void ReportError(const std::type_info& type);
inline void ReportError(std::nullptr_t)
{
  ReportError(std::string_view());
}

// Runs a call into something that may fail. What it throws is logged and ends that call only; false then.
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
