#pragma once

#include "platform/widgets/ScrollView.h"

struct UIScrollViewExtends {
  // Scrolls to the beginning. On the chosen axes it also sets position and offset to 0.
  static void ResetPositionEx(const Ref<ScrollView>& sv, bool resetOffsetX, bool resetOffsetY);
};
