#include "platform/scene/Guard.h"

#include "platform/base/Log.h"
#include "platform/scene/Object.h"

void ReportError(const Object* object)
{
  Log::WriteCaught(object ? object->path() : "");
}
