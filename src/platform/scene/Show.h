#pragma once

#include "platform/scene/Object.h"

// Shows or hides a part of a window. It may be none, as not every layout has all parts.
void Show(const Ref<Object>& part, bool isShown);
void Show(const Ref<Component>& part, bool isShown);  // shows or hides its object
