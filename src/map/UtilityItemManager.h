#pragma once

#include "core/SingleInstance.h"
#include "map/MapCtrller.h"

// Puts things on the map, each kind by whoever knows it.
class UtilityItemManager : public SingleInstance<UtilityItemManager> {
  REFLECTED
 public:
  void Put(const PutItemPtr& item, bool alreadyInMap, const MapCtrller::Done& done, bool sortDepth);
  // Out of the build shop onto a cell. Without any in stock one is bought. False when nothing was put, of
  // which the player is told.
  bool DropThing(Object* surface, const PutItemPtr& put, const MapCtrller::Done& done, const Grid& grid2Drop);
  static bool ReduceOrBuyInstead(int defId, ThingType thingType, Vec3 scrPos);
  // The free place that is nearest to the middle of the screen; for the flower shop, of that.
  static std::optional<Grid> FindPlace(const PutItem& item);
  // The cells to which something is bound while it is dragged; none when it is free.
  static const std::vector<Grid>* ItemConstrainGrids(const PutItem& item);
};
