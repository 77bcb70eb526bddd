#pragma once

#include <map>
#include <vector>

#include "core/Proxy.h"
#include "platform/scene/Object.h"

// The pieces that stand on the ground beside the things of a town: what hides land that isn't the player's
// yet, and the shores between two pieces of land. The map shows one town at a time, and all share `Instance`.
class MapBackgroundProxy : public Proxy<MapBackgroundProxy> {
 public:
  using Pieces = std::vector<Ref<Object>>;

  std::map<int, Pieces> lockPieces;  // by the land they hide
  std::map<int, Ref<Object>> sides;  // by their row

  void RemoveLockPieces();
  void RemoveLockPieces(int blockId);
};
