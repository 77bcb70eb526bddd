/*
 * Computes a depth from a cell and its layers, and writes it to the object's local z. The wrapper
 * adds the component on demand, so callers need only the object.
 */
#include "render/ThingDepth.h"

#include "platform/base/Reflection.h"
#include "render/MapLayersProxy.h"

REFLECT(ThingDepth, Component)

void ThingDepth::ReOrderDepths(const std::optional<Grid>& toCell, PutItemLayer toLayer, int toGridLayer)
{
  // Without a cell the object keeps its last depth.
  if (!toCell) return;
  cell_ = toCell;
  itemLayer_ = toLayer;
  gridLayer_ = toGridLayer;
  object()->localPosition.z = ThingDepthWrap::GridDepth(*cell_, itemLayer_, gridLayer_);
}

float ThingDepthWrap::GridDepth(const Grid& grid, PutItemLayer itemLayer, int gridLayer)
{
  // One step in Y weighs as much as 120 steps in X. For X 30 and Y 10 the place is 20.5; with
  // layers of 0 the depth is 0.705, and with layers of 5 it is 0.655, so higher layers get a
  // smaller depth.
  const float place = static_cast<float>(grid.X()) / 60 + 2 * static_cast<float>(grid.Y());
  const auto layers = static_cast<float>(MapLayersProxy::LayerDepth(itemLayer) + gridLayer);
  return -((-50 - place + layers) / 100);
}

void ThingDepthWrap::ReOrderDepths(const Ref<Object>& object, const std::optional<Grid>& grid,
                                   PutItemLayer itemLayer, int gridLayer)
{
  if (!object) return;
  auto depth = object->Get<ThingDepth>();
  if (!depth) depth = object->Add<ThingDepth>();
  depth->ReOrderDepths(grid, itemLayer, gridLayer);
}

void ThingDepthWrap::ReOrderDepths(const Ref<Object>& object, const std::optional<Grid>& cell, int layer)
{
  ReOrderDepths(object, cell, PutItemLayer::Building, layer);
}

int ThingDepthBySortingOrderWrap::GridDepth(const std::optional<Grid>& grid, PutItemLayer itemLayer)
{
  return (grid ? grid->Depth() : 0) + MapLayersProxy::LayerDepth(itemLayer);
}
