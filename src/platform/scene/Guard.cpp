#include "platform/scene/Guard.h"

#include "platform/scene/Object.h"

void ReportError(const Object* object)
{
  ReportError(object ? object->path() : std::string());
}
