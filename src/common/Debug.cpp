/*
 * Opens the log viewer from here, so that Debug.h needs no widget header.
 */
#include "common/Debug.h"

#include "platform/widgets/LogViewer.h"

void Debug::ShowLogViewer()
{
  LogViewer::Show();
}
