#pragma once

class Object;

// Logs the exception that is being handled, with the path of the object it came from.
void ReportError(const Object* object);

// Runs a call into code that must not harm its caller. What it throws is logged and ends that call only;
// false then.
template <class F>
bool Guard(const Object* object, F&& call)
{
  try {
    call();
    return true;
  } catch (...) {
    ReportError(object);
    return false;
  }
}
