#pragma once

#include <string>

#include "platform/scene/Object.h"

// Shows, hides and mirrors parts of the truck. Missing objects are ignored.
struct ChildUtil {
  // Changes one descendant, by name or path. Without a name it changes all children.
  static void SetActiveChildren(const Ref<Object>& go, bool state, const std::string& childName = "");
  // And hides the others.
  static void SetActiveOneChildren(const Ref<Object>& go, bool state, const std::string& childName);
  static void FlipMe(const Ref<Object>& go, bool bFlipX, bool bFlipY = false);  // `bFlipY` isn't used
};
