/*
 * Logs the exception that is being handled, with its place in front, and so must be called from
 * within a catch block.
 */
#include "platform/base/Guard.h"

#include <exception>
#include <string>

#include "platform/base/Log.h"
#include "platform/base/Reflection.h"

void ReportError(std::string_view place)
{
  const std::string start = place.empty() ? "" : std::string(place) + ": ";
  try {
    // Throws the current exception again, so that the handlers below can tell its type.
    throw;
  } catch (const std::exception& error) {
    Log::Write(Log::Level::Error, start + error.what());
  } catch (...) {
    Log::Write(Log::Level::Error, start + "an unknown error");
  }
}

void ReportError(const std::type_info& type)
{
  ReportError(types::NameOf(type));
}
