#pragma once

#include <vector>

#include "map/PutItem.h"
#include "net/Request.h"

// Something that is put on the map out of the build shop, when its place is checked and it is owned.
struct ThingDrop {
  int defId = 0;
  Grid start, end;
  PutItemOrient orient = PutItemOrient::West;
  int userId = 0, time = 0;
  std::vector<int> blockIds;  // of the land below
  ServiceFail fail;           // tells the player what the server says
};
