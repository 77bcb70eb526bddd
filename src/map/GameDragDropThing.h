#pragma once

#include "map/PutItem.h"

class CellMarks;
class SelectedShineAnimation;

// A thing out of the build shop that hangs over the town, under a finger or until it is paid: what it will
// look like, on which cells it will stand and whether it may.
class GameDragDropThing : public Component {
  REFLECTED
 public:
  static Ref<GameDragDropThing> New(const PutItemPtr& item);  // none for what has no picture

  void UpdatePosition(const Grid& cell);
  bool canPut() const { return canPut_; }
  Bounds bounds() const;  // of its picture, in the world

 private:
  bool UpdateThing(const PutItemPtr& item);
  void FlipThing(bool isFlipped);

  PutItemPtr m_Item;
  Ref<Object> m_Picture;
  Ref<SelectedShineAnimation> m_TweenColor;
  Ref<CellMarks> marks_;
  std::optional<Grid> cell_;
  bool canPut_ = false;
};
