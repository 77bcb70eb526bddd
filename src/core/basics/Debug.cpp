/*
 * Forwards to the platform's build flag and log viewer, and makes a failed Assert throw in every
 * build.
 */
#include "core/basics/Debug.h"

#include <stdexcept>

#include "platform/device/Application.h"
#include "platform/widgets/LogViewer.h"

bool Debug::isDebugBuild()
{
  return Application::isDebugBuild;
}

void Debug::ShowLogViewer()
{
  LogViewer::Show();
}

void Debug::Assert(bool condition)
{
  if (!condition) throw std::logic_error("something that must hold doesn't");
}
