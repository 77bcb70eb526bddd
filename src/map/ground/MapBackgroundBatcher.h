#pragma once

#include <map>
#include <vector>

#include "config/data/ground.h"
#include "core/basics/SingleInstance.h"
#include "render/MapBackgroundProxy.h"

namespace Verdania::Config {
struct Vd_bg_resourceConfig;
}  // namespace Verdania::Config

// Draws the ground of the town. Its tiles are merged into a few large pictures once. Above them it draws the
// wild plants on land that the player doesn't own yet, and the edges between pieces of land.
class MapBackgroundBatcher : public SingleInstance<MapBackgroundBatcher> {
  REFLECTED
 public:
  void GenerateBackground(bool createRaw, const Delegate<void()>& progressCallback);
  void GeneratelockResource();  // for the town that is shown now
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
      growth_;  // wild plants, by the number of their land
  Pieces blinking_;
};
