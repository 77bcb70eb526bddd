#pragma once

#include <vector>

#include "items/EntityData.h"
#include "platform/scene/Object.h"

// What an event brings: shown in a row of cells, out of which it flies to the player.
struct EventGifts {
  using Cells = std::vector<Ref<Object>>;

  static void Show(const Cells& cells, const EntityList& gifts);  // as many as there are cells
  // The server has booked them: so they come into a full depot too.
  static void Give(const Cells& cells, const EntityList& gifts);
};
