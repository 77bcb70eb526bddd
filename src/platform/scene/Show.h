#pragma once

#include "platform/scene/Object.h"

// Shows or hides a part that may be none, as layouts leave out what they don't need.
void Show(const Ref<Object>& part, bool isShown);
void Show(const Ref<Component>& part, bool isShown);  // with its object
