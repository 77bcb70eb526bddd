#pragma once

#include <map>
#include <vector>

#include "map/Grid.h"
#include "net/SingleInstance.h"
#include "platform/drawing/Image.h"

namespace Verdania::Config {
struct Vd_bgConfig;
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
  using Pieces = std::vector<Ref<Object>>;

  void DrawLayer(int layer);
  void CorrectBlocks();
  Ref<Object> MakePiece(const std::string& resource, const Grid& anchor, int direction, int layer) const;
  void RefreshSides();
  Routine Blink(Pieces pieces);
  static void SetAlpha(const Pieces& pieces, float alpha);

  std::map<int, std::vector<const Verdania::Config::Vd_bg_resourceConfig*>>
      growth;  // by the land it stands on
  std::map<int, Pieces> lockPieces;
  std::map<int, Ref<Object>> sides;  // by their row
  Pieces blinking;
};
