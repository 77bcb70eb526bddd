#pragma once

#include <map>
#include <vector>

#include "config/data/ground.h"
#include "core/SingleInstance.h"
#include "render/MapBackgroundProxy.h"

namespace Verdania::Config {
struct Vd_bg_resourceConfig;
}  // namespace Verdania::Config

// The ground of the town. Its tiles are merged into a few large pictures once; on top lies what grows on land
// that isn't the player's yet, and the shores between two pieces of land.
class MapBackgroundBatcher : public SingleInstance<MapBackgroundBatcher> {
  REFLECTED
 public:
  void GenerateBackground(bool createRaw, const Delegate<void()>& progressCallback);
  void GeneratelockResource();  // for the town now shown
  void BlinkLockBlock(int blockId);
  void UnlockBlock(int blockId);

 private:
  using Pieces = MapBackgroundProxy::Pieces;

  void DrawLayer(int layer);
  void CorrectBlocks();
  void RefreshSides();
  Routine Blink(Pieces pieces);
  static void SetAlpha(const Pieces& pieces, float alpha);

  std::map<int, std::vector<const Verdania::Config::Vd_bg_resourceConfig*>>
      growth;  // by the land it stands on
  Pieces blinking;
};
