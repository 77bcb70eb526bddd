#pragma once

class Object;

// Logs the exception that is being handled, with the path of the object it came from.
void ReportError(const Object* object);

// Runs a call from the platform into the game. What it throws is logged and ends that call only.
template <class F>
void Guard(const Object* object, F&& call)
{
  try {
    call();
  } catch (...) {
    ReportError(object);
  }
}
