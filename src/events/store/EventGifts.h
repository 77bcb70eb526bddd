#pragma once

#include <vector>

#include "items/goods/EntityData.h"
#include "platform/scene/Object.h"

// Shows the presents of an event in a row of cells, and gives them to the player.
struct EventGifts {
  using Cells = std::vector<Ref<Object>>;

  static void Show(const Cells& cells, const EntityList& gifts);  // at most as many as there are cells
  // The server has given them already, so the player gets them even if a depot is full.
  static void Give(const Cells& cells, const EntityList& gifts);
};
