#pragma once

#include "platform/widgets/ScrollView.h"

// Only for scripts.
struct GridListUtil {
  // Moves a grid along one axis, so that its content is in the middle of its parent.
  static void CenterGridList(const Ref<Object>& grid, ScrollView::Move direction);
};
