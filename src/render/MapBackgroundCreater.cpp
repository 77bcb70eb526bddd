/*
 * Turns ground pictures into scene objects in two ways. MergeTiles gathers many tiles into batches
 * that lie flat in one layer, while MakePiece gives a single picture its own object with a depth
 * among the buildings. Both skip pictures that can't be found.
 */
#include "render/MapBackgroundCreater.h"

#include <map>

#include "platform/sprites/MapSprite.h"
#include "platform/sprites/QuadBatch.h"
#include "render/MapLayersProxy.h"
#include "render/TPSpritesManager.h"
#include "render/ThingDepth.h"

namespace {

// The ground is drawn in square patches with this many cells on each side. Patches outside the view are left
// out.
constexpr int patch = 32;

// Gives the rectangle of a picture whose pivot lies at the given point. A flipped one starts at
// its right edge and has a negative width. With width 2, pivot 0.25 and x 10, it spans 9.5 to
// 11.5, or flipped 10.5 back to 8.5.
Rect PlaceOf(const Image& picture, Vec2 at, bool isFlipped)
{
  const Vec2 size = picture.size() / picture.pixelsPerUnit;
  const float left = isFlipped ? at.x + size.x * picture.pivot.x : at.x - size.x * picture.pivot.x;
  return {left, at.y - size.y * picture.pivot.y, isFlipped ? -size.x : size.x, size.y};
}

}  // namespace

void MapBackgroundCreater::MergeTiles(PutItemLayer layer, const std::vector<Tile>& tiles) const
{
  // Integer division rounds towards zero, so without the shift cells -31 to 31 would share a
  // patch. With it, cell -1 gives 319 / 32 = 9 and cell 0 gives 10. This holds down to cell -320.
  const auto patchOf = [](int cell) { return (cell + 10 * patch) / patch; };  // cells can be negative
  std::map<std::tuple<TexturePtr, int, int>, Ref<QuadBatch>> batches;
  for (const Tile& tile : tiles) {
    const ImagePtr picture = TPSpritesManager::Instance()->GetSprite(tile.resource);
    if (!picture) continue;
    // A batch draws with one texture, so the texture is part of the key. A new key yields an empty
    // reference, which is filled in below.
    Ref<QuadBatch>& batch = batches[{picture->texture, patchOf(tile.cell.X()), patchOf(tile.cell.Y())}];
    if (!batch) {
      const Ref<Object> mesh = Object::New("background", MapLayersProxy::Instance()->GetLayerRoot(layer));
      ThingDepthWrap::ReOrderDepths(mesh, Grid(0, 0), layer, 0);
      batch = mesh->Add<QuadBatch>();
      batch->texture = picture->texture;
    }
    batch->quads.AddImage(*picture, PlaceOf(*picture, tile.cell.Position(), tile.isFlipped), {1, 1, 1, 1});
  }
  for (const auto& [place, batch] : batches) batch->Changed();
}

Ref<Object> MapBackgroundCreater::MakePiece(const std::string& resource, const Grid& anchor, int direction,
                                            int layer) const
{
  const ImagePtr picture = TPSpritesManager::Instance()->GetSprite(resource);
  if (!picture) return {};
  const Ref<Object> piece =
      Object::New(resource, MapLayersProxy::Instance()->GetLayerRoot(PutItemLayer::Building));
  piece->localPosition = Vec3(anchor.Position());
  // Must follow the line above, which overwrites the whole position.
  piece->localPosition.z = ThingDepthWrap::GridDepth(anchor, PutItemLayer::Building, layer);
  if (direction == static_cast<int>(PutItemOrient::West)) piece->localScale.x = -1;
  piece->Add<MapSprite>()->image = picture;
  return piece;
}
