#pragma once

#include <string>

#include "platform/scene/Object.h"

// Shows and turns the parts of the truck. A missing object is skipped.
struct ChildUtil {
  // One descendant, by name or path; all children without a name.
  static void SetActiveChildren(const Ref<Object>& go, bool state, const std::string& childName = "");
  static void SetActiveOneChildren(const Ref<Object>& go, bool state, const std::string& childName);  // alone
  static void FlipMe(const Ref<Object>& go, bool bFlipX, bool bFlipY = false);  // up and down stay
};
