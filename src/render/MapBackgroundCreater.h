#pragma once

#include <string>
#include <vector>

#include "core/basics/Singleton.h"
#include "core/grid/Grid.h"
#include "platform/scene/Object.h"

// Makes the pictures and objects of the ground.
class MapBackgroundCreater : public SingletonProvider<MapBackgroundCreater> {
 public:
  struct Tile {
    Grid cell;
    std::string resource;
    bool isFlipped = false;
  };

  // Joins all tiles of a layer into a few large pictures. Where tiles overlap, the later one is in front.
  void MergeTiles(PutItemLayer layer, const std::vector<Tile>& tiles) const;
  // A piece of the ground that is sorted among the things of the town. None when its picture is missing.
  Ref<Object> MakePiece(const std::string& resource, const Grid& anchor, int direction, int layer) const;
};
