#pragma once

#include <functional>
#include <vector>

#include "core/grid/Grid.h"
#include "map/ground/LandBorder.h"
#include "platform/scene/Object.h"
#include "platform/sprites/MapSprite.h"
#include "platform/widgets/Label.h"

// The ground below a thing that is dragged over the town: its cells, green where they are free and red where
// something is in the way, with the shadow of the thing on them and the reason over it. Meanwhile a line
// shows the player's land. All go with their object.
class CellMarks : public Component {
  REFLECTED
 public:
  // How high a thing is above the ground while it is dragged, and how far the marks are behind it.
  static constexpr float heldHeight = 0.6f, behind = 0.2f;

  static Ref<CellMarks> New(const Ref<Object>& parent);
  // When the thing doesn't fit, the cells that aren't free are red. When all cells are free and it still
  // doesn't fit, all are red.
  void Cover(const Grid& start, const Grid& end, bool fits, const std::function<bool(const Grid&)>& isFree);
  void Explain(const std::string& why, const Bounds& thing);  // writes the reason over the thing
  void StressReason() const;                                  // shows it larger for a moment

 protected:
  void Awake() override { border_ = LandBorder::New(); }
  void OnDestroy() override;
  void LateUpdate() override { PlaceReason(); }

 private:
  struct Cell {
    Ref<MapSprite> ground, edge;
  };
  Ref<MapSprite> Draw(const char* picture, int depth) const;
  void PlaceReason();

  std::vector<Cell> cells_;
  Ref<MapSprite> shadow_;
  Ref<Label> reason_;  // drawn with the windows, so that no bubble covers it
  Vec3 reasonPlace_;
  Ref<LandBorder> border_;
};
