#pragma once

#include <optional>

#include "core/grid/Grid.h"
#include "platform/scene/Object.h"

// Gives its object the fixed depth of a cell and a layer. It is used for pieces of the ground, floors,
// carpets and trains. `ThingDepthManager` sorts everything else.
class ThingDepth : public Component {
  REFLECTED
 public:
  void ReOrderDepths(const std::optional<Grid>& cell, PutItemLayer itemLayer, int gridLayer);

 private:
  std::optional<Grid> cell_;
  PutItemLayer itemLayer_ = PutItemLayer::None;
  int gridLayer_ = 0;
};

struct ThingDepthWrap {
  static constexpr float Train_DepthFix = 2.0f;
  static constexpr float TrainStation_DepthFix = 1.8f;

  static float GridDepth(const Grid& grid, PutItemLayer itemLayer, int gridLayer);
  static void ReOrderDepths(const Ref<Object>& object, const std::optional<Grid>& grid,
                            PutItemLayer itemLayer, int gridLayer);
  static void ReOrderDepths(const Ref<Object>& object, const std::optional<Grid>& cell, int layer);
};

struct ThingDepthBySortingOrderWrap {
  static int GridDepth(const std::optional<Grid>& grid, PutItemLayer itemLayer);
};
