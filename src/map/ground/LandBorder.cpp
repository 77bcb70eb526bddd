/*
 * Draws lines wherever an open cell meets one that isn't open. Awake takes a snapshot of the open
 * cells, scans the grid lines in both directions and joins neighbouring edges into pieces, each of
 * which Draw turns into one stretched sprite. The lines are made just once, so land that opens
 * later needs a new LandBorder.
 */
#include "map/ground/LandBorder.h"

#include <cmath>
#include <numbers>
#include <vector>

#include "core/grid/MapConst.h"
#include "core/grid/MapMath.h"
#include "items/town/BlockProxy.h"
#include "platform/base/Reflection.h"
#include "platform/sprites/MapSprite.h"
#include "render/MapLayersProxy.h"
#include "render/TPSpritesManager.h"

REFLECT(LandBorder, Component)

namespace {

// Which cells of the map are open; none beyond its edge.
class OpenCells {
 public:
  OpenCells()
  {
    const auto isOpen = [](const BlockInfo& block) { return block.isShown(); };
    for (const auto& block : BlockProxy::Automatic()->GetAll(isOpen)) {
      for (const auto* area : block->areaList) {
        for (int y = area->startingY; y <= area->endingY; y++) {
          for (int x = area->startingX; x <= area->endingX; x++) {
            if (IsOnMap(x, y)) cells_[IndexOf(x, y)] = true;
          }
        }
      }
    }
  }
  // Cells beyond the map count as closed, so open land at its edge gets a line there too.
  bool Has(int x, int y) const { return IsOnMap(x, y) && cells_[IndexOf(x, y)]; }

 private:
  static bool IsOnMap(int x, int y)
  {
    return x >= 0 && y >= 0 && x < MapConst::MapWidth && y < MapConst::MapHeight;
  }
  static size_t IndexOf(int x, int y) { return static_cast<size_t>(y * MapConst::MapWidth + x); }

  // Starts with all cells closed; this initialiser runs before the constructor's body, which marks
  // the open ones.
  std::vector<bool> cells_ = std::vector<bool>(static_cast<size_t>(MapConst::MapWidth * MapConst::MapHeight));
};

// Calls `draw` with the first cell and the length of each straight piece.
template <class IsEdge, class Draw>
void ForEachPiece(int length, const IsEdge& isEdge, const Draw& draw)
{
  // Runs one step past the end to close a piece that reaches it. With edges at 2, 3 and 4 and a
  // length of 5, step 5 draws from 2 with length 3.
  for (int i = 0, begin = 0; i <= length; i++) {
    if (i < length && isEdge(i)) continue;
    if (i > begin) draw(begin, static_cast<float>(i - begin));
    begin = i + 1;
  }
}

}  // namespace

Ref<LandBorder> LandBorder::New()
{
  return Object::New("LandBorder", MapLayersProxy::Instance()->GetLayerRoot(PutItemLayer::Building))
      ->Add<LandBorder>();
}

void LandBorder::Awake()
{
  const OpenCells open;
  // There is one more grid line than there are rows. Line y separates row y - 1 from row y, and
  // the first and last line compare with cells off the map.
  for (int y = 0; y <= MapConst::MapHeight; y++) {
    ForEachPiece(
        MapConst::MapWidth, [&](int x) { return open.Has(x, y) != open.Has(x, y - 1); },
        [&](int x, float cells) { Draw(Grid(x, y).Position(), MapMath::XVector * cells); });
  }
  for (int x = 0; x <= MapConst::MapWidth; x++) {
    ForEachPiece(
        MapConst::MapHeight, [&](int y) { return open.Has(x, y) != open.Has(x - 1, y); },
        [&](int y, float cells) { Draw(Grid(x, y).Position(), MapMath::YVector * cells); });
  }
}

void LandBorder::Draw(Vec2 from, Vec2 way)
{
  constexpr float perUnit = 100, thickness = 20;
  const auto line = Object::New("edge", object())->Add<MapSprite>();
  line->image = TPSpritesManager::Instance()->GetSprite("pad");
  line->dimensions = {way.length() * perUnit + 2, thickness};
  line->object()->localPosition = Vec3(from);
  // The sprite is laid out along x and then turned, in degrees: a way of (1, 1) gives 45.
  line->object()->localRotation = {0, 0, std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>};
}
