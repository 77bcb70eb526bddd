#pragma once

#include <map>
#include <vector>

#include "core/news/Proxy.h"
#include "platform/scene/Object.h"

// Pieces of the ground that are sorted among the things of a town: what hides land that isn't open yet, and
// the edges between pieces of land. Only one town is shown at a time, so everybody uses `Instance`.
class MapBackgroundProxy : public Proxy<MapBackgroundProxy> {
 public:
  using Pieces = std::vector<Ref<Object>>;

  std::map<int, Pieces> lockPieces;  // by the number of the land that they hide
  std::map<int, Ref<Object>> sides;  // by the number of their row

  void RemoveLockPieces();
  void RemoveLockPieces(int blockId);
};
