#pragma once

#include <map>

#include "core/grid/Grid.h"
#include "core/news/Proxy.h"
#include "platform/scene/Object.h"

// The parent objects of the things in each layer of the map.
class MapLayersProxy : public Proxy<MapLayersProxy> {
 public:
  static constexpr int depth_layer = 200;

  Ref<Object> mapRoot;

  Ref<Object> GetLayerRoot(PutItemLayer layer);  // made at the first call
  static int LayerDepth(PutItemLayer layer) { return static_cast<int>(layer) * depth_layer; }

 private:
  std::map<PutItemLayer, Ref<Object>> layerObjects;
};
