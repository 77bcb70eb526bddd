#pragma once

#include <optional>

#include "core/Grid.h"
#include "platform/scene/Object.h"

// Something on the map that covers others and is covered, by where it stands.
class ISortableThing {
 public:
  virtual ~ISortableThing() = default;
  virtual int priority() const = 0;  // where footprints overlap, the greater one is in front
  virtual Ref<Object> transform() const = 0;
  virtual std::optional<Grid> sGrid() const = 0;  // first cell
  virtual std::optional<Grid> eGrid() const = 0;  // last cell
};

struct SortableThingPriority {
  static constexpr int Thing = 10000;
  static constexpr int FlowerShopDoor = 50000;
};
