#pragma once

#include "platform/base/Guard.h"

class Object;

// Logs the path of the object too. `object` may be none.
void ReportError(const Object* object);
