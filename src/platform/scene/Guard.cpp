#include "platform/scene/Guard.h"

#include <exception>
#include <string>

#include "platform/base/Log.h"
#include "platform/scene/Object.h"

void ReportError(const Object* object)
{
  const std::string place = object ? object->path() + ": " : "";
  try {
    throw;
  } catch (const std::exception& error) {
    Log::Write(Log::Level::Error, place + error.what());
  } catch (...) {
    Log::Write(Log::Level::Error, place + "an unknown error");
  }
}
