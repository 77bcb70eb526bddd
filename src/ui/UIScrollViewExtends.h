#pragma once

#include "platform/widgets/ScrollView.h"

struct UIScrollViewExtends {
  // Back to the beginning, and on the chosen axes to where the layout has it.
  static void ResetPositionEx(const Ref<ScrollView>& sv, bool resetOffsetX, bool resetOffsetY);
};
