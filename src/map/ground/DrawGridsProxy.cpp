/*
 * Builds an object for each cell of the map below the root of the grids layer. DrawGMCells walks
 * the rows and lets CreateCell hang an outline and a label under each cell's object. Nothing here
 * keeps the cells, so each call builds a full new set.
 */
#include "map/ground/DrawGridsProxy.h"

#include "core/grid/MapConst.h"
#include "platform/sprites/MapSprite.h"
#include "platform/sprites/MapText.h"
#include "render/MapLayersProxy.h"
#include "render/TPSpritesManager.h"

void DrawGridsProxy::DrawGMCells()
{
  constexpr PutItemLayer layer = PutItemLayer::scene_layer_grids;
  const Ref<Object> root = MapLayersProxy::Instance()->GetLayerRoot(layer);
  for (int y = 0; y < MapConst::MapHeight; y++) {
    for (int x = 0; x < MapConst::MapWidth; x++) CreateCell(root, {x, y}, layer);
  }
}

Ref<Object> DrawGridsProxy::CreateCell(const Ref<Object>& parent, const Grid& grid, PutItemLayer layer) const
{
  const Ref<Object> cell = Object::New(grid.ToString(), parent);
  cell->localPosition = Vec3(grid.Position());
  const auto outline = Object::New("Grid", cell)->Add<MapSprite>();
  outline->image = TPSpritesManager::Instance()->GetSprite("cell_edge");
  const auto text = Object::New("Gridxy", cell)->Add<MapText>();
  text->text = "x=" + std::to_string(grid.X()) + ",y=" + std::to_string(grid.Y());
  text->object()->localPosition = {0, 0.64f, -0.001f};
  // Outline and label share one depth, the cell's own plus the layer's, so only the label's small
  // z offset separates them.
  outline->depth = text->depth = grid.Depth() + MapLayersProxy::LayerDepth(layer);
  return cell;
}
