#pragma once

#include "platform/base/Guard.h"

class Object;

// With the path of the object, which may be none.
void ReportError(const Object* object);
