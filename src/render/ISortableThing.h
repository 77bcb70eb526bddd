#pragma once

#include <optional>

#include "core/grid/Grid.h"
#include "platform/scene/Object.h"

// A thing on the map. Where it stands decides which things it covers.
class ISortableThing {
 public:
  virtual ~ISortableThing() = default;
  virtual int priority() const = 0;  // when two footprints overlap, the higher priority is in front
  virtual Ref<Object> transform() const = 0;
  virtual std::optional<Grid> sGrid() const = 0;  // first cell
  virtual std::optional<Grid> eGrid() const = 0;  // last cell
};

struct SortableThingPriority {
  static constexpr int Thing = 10000;
  static constexpr int FlowerShopDoor = 50000;
};
