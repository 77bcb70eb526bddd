#pragma once

#include "core/basics/SingleInstance.h"
#include "map/ground/MapCtrller.h"

// Puts things on the map. Each kind is put there by its own class.
class UtilityItemManager : public SingleInstance<UtilityItemManager> {
  REFLECTED
 public:
  void Put(const PutItemPtr& item, bool alreadyInMap, const MapCtrller::Done& done, bool sortDepth);
  // Puts a thing of the build shop on a cell. If none is in stock, it is bought. Returns false when nothing
  // was placed; the player is told why.
  bool DropThing(Object* surface, const PutItemPtr& put, const MapCtrller::Done& done, const Grid& grid2Drop);
  bool ReduceOrBuyInstead(int defId, ThingType thingType, Vec3 scrPos);
  // The free place nearest to this cell. Without one it searches from the middle of the screen, for beds from
  // one of the others that are seen there, and for things of the flower shop from its middle. If possible,
  // the thing also fits `room` cells beside it.
  static std::optional<Grid> FindPlace(const PutItem& item, const std::optional<Grid>& near = {},
                                       int room = 0);
  // Whether the thing fits on this cell and on all others up to `room` cells beside it.
  static bool HasRoom(const PutItem& item, const Grid& cell, int room);
  // The cells on which this thing must stay while it is dragged. None when it may go anywhere.
  const std::vector<Grid>* ItemConstrainGrids(const PutItem& item) const;
};
