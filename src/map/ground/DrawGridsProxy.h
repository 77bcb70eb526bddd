#pragma once

#include "core/grid/Grid.h"
#include "core/news/Proxy.h"
#include "platform/scene/Object.h"

// For developers: shows every cell with its coordinates until the game ends. A script starts it:
//   DrawGridsProxy.Instance():DrawGMCells()
class DrawGridsProxy : public Proxy<DrawGridsProxy> {
 public:
  void DrawGMCells();
  Ref<Object> CreateCell(const Ref<Object>& parent, const Grid& grid, PutItemLayer layer) const;
};
