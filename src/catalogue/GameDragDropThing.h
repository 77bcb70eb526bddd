#pragma once

#include "map/things/PutItem.h"

class CellMarks;
class SelectedShineAnimation;

// Shows a thing of the build shop over the town while it is dragged or waits to be paid: its picture, the
// cells on which it will stand, and whether it may stand there.
class GameDragDropThing : public Component {
  REFLECTED
 public:
  static Ref<GameDragDropThing> New(const PutItemPtr& item);  // none when the thing has no picture

  void UpdatePosition(const Grid& cell);
  void Turn(PutItemOrient facing);
  void CheckPlace();  // asks again whether it may stand there, as customers come and go
  bool canPut() const { return canPut_; }
  // Whether the finger has left it behind. Things for the flower shop stay there.
  bool IsFarFrom(const Grid& finger) const;
  Bounds bounds() const;  // the size of its picture, in the world

 private:
  bool UpdateThing(const PutItemPtr& item);
  void FlipThing(bool isFlipped);

  PutItemPtr m_Item;
  Ref<Object> picture_;
  Ref<SelectedShineAnimation> m_TweenColor;
  Ref<CellMarks> marks_;
  std::optional<Grid> cell_;
  bool canPut_ = false;
};
