#include "common/Debug.h"

void Debug::ShowLogViewer()
{
  LogError("a reply could not be dealt with");
}
