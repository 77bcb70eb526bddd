/*
 * Calculates the world bounds of a renderer from its local ones. All four corners are moved, as
 * rotation can bring a different one to each edge.
 */
#include "platform/drawing/Renderer.h"

#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

REFLECT(Renderer, Component, color, sortingLayer, depth, material)

Bounds Renderer::bounds() const
{
  const Bounds local = localBounds();
  Bounds world;
  if (local.empty()) return world;
  const Placement placement = object()->worldPlacement();
  for (const Vec3 corner :
       {local.min, Vec3(local.min.x, local.max.y), local.max, Vec3(local.max.x, local.min.y)}) {
    world.Add(placement * corner);
  }
  return world;
}
