#pragma once

#include "core/SingleInstance.h"
#include "map/MapCtrller.h"

// Puts things on the map, each kind by whoever knows it.
class UtilityItemManager : public SingleInstance<UtilityItemManager> {
  REFLECTED
 public:
  void Put(const PutItemPtr& item, bool alreadyInMap, const MapCtrller::Done& done, bool sortDepth);
};
