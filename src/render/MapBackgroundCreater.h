#pragma once

#include <string>
#include <vector>

#include "core/Grid.h"
#include "core/Singleton.h"
#include "platform/scene/Object.h"

// Makes what the ground of the map is drawn with.
class MapBackgroundCreater : public SingletonProvider<MapBackgroundCreater> {
 public:
  struct Tile {
    Grid cell;
    std::string resource;
    bool isFlipped = false;
  };

  // Few large pictures of all tiles of a layer. Where those overlap, later ones are in front.
  void MergeTiles(PutItemLayer layer, const std::vector<Tile>& tiles) const;
  // A piece that stands by itself among the things of the town; none without its picture.
  Ref<Object> MakePiece(const std::string& resource, const Grid& anchor, int direction, int layer) const;
};
