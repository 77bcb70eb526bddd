#pragma once

#include "platform/widgets/ScrollView.h"

struct GridListUtil {
  // Moves a grid along one axis until its content lies around its parent's middle.
  static void CenterGridList(const Ref<Object>& grid, ScrollView::Move direction);
};
