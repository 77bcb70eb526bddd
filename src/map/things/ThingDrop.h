#pragma once

#include <vector>

#include "map/things/PutItem.h"
#include "net/Request.h"

// A thing of the build shop that is put on the map now. Its place is checked and the player owns it.
struct ThingDrop {
  int defId = 0;
  Grid start, end;
  PutItemOrient orient = PutItemOrient::West;
  int userId = 0, time = 0;
  std::vector<int> blockIds;  // the land below it
  ServiceFail fail;           // shows the server's error to the player
};
