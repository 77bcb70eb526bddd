/*
 * Copies prepared quads unchanged when drawing, and reports the bounds that the last call of
 * `Changed` calculated.
 */
#include "platform/sprites/QuadBatch.h"

#include "platform/base/Reflection.h"

REFLECT(QuadBatch, Renderer, texture)

void QuadBatch::Changed()
{
  bounds_ = {};
  for (const Vertex& vertex : quads.vertices) bounds_.Add({vertex.x, vertex.y});
}

void QuadBatch::OnFill(Quads& filled)
{
  filled.vertices.insert(filled.vertices.end(), quads.vertices.begin(), quads.vertices.end());
}
