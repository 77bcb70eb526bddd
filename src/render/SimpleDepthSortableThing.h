#pragma once

#include "render/ISortableThing.h"

// Gives a place in the drawing order to an object that isn't a thing of the map.
class SimpleDepthSortableThing : public Component, public ISortableThing {
  REFLECTED
 public:
  int Priority = SortableThingPriority::Thing;
  std::optional<Grid> Start, End;

  int priority() const override { return Priority; }
  Ref<Object> transform() const override { return object(); }
  std::optional<Grid> sGrid() const override { return Start; }
  std::optional<Grid> eGrid() const override { return End; }
  // Only for scripts
  void SetPriority(int value) { Priority = value; }
  void SetSGrid(const Grid& cell) { Start = cell; }
  void SetEGrid(const Grid& cell) { End = cell; }

 protected:
  void OnDestroy() override;
};
