#pragma once

#include "map/MapCtrller.h"
#include "net/SingleInstance.h"

// Puts things on the map, each kind by whoever knows it.
class UtilityItemManager : public SingleInstance<UtilityItemManager> {
  REFLECTED
 public:
  void Put(const PutItemPtr& item, bool alreadyInMap, const MapCtrller::Done& done, bool sortDepth);
};
