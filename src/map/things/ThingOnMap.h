#pragma once

#include "map/things/PutItem.h"

// The record of one thing on the map. Only these records tell which cells are taken.
class ThingOnMap {
 public:
  explicit ThingOnMap(const PutItem& item) { UpdateItem(item); }

  int DefID = 0;
  ThingType Type = ThingType::DefaultGrid;
  int Subtype = 0;
  Grid Start, End;
  PutItemLayer Layer = PutItemLayer::None;
  PutItemOrient Orient = PutItemOrient::West;
  Ref<Object> Trans;  // the thing itself, after it was made

  void UpdateItem(const PutItem& pi);
  bool IsIn(const Grid& g) const;
  bool Equal(const PutItem& item) const;
  bool Equal(ThingType type, const Grid& start, const Grid& end, PutItemLayer layer) const;
};
using ThingOnMapPtr = std::shared_ptr<ThingOnMap>;
