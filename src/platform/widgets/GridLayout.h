#pragma once

#include <vector>

#include "platform/base/Delegate.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Widget.h"

// Puts its children into rows or columns. Without a cell size each child gets as much space as its widgets
// need.
class GridLayout : public Component {
  REFLECTED
 public:
  MEMBER_ENUM(Arrange, Horizontal, Vertical)
  MEMBER_ENUM(Sort, None, Name, X, Y, Custom)

  float cellWidth = 0, cellHeight = 0;
  int perLine = 0;  // children in a row or column; 0: no limit
  Arrange arrange = Arrange::Horizontal;
  Sort sort = Sort::None;
  Delegate<int(Object*, Object*)> compare;  // for `Custom`: below 0 when the first object comes first
  // TopLeft: the middle of the first cell is at the object's position.
  Pivot pivot = Pivot::TopLeft;
  Vec2 padding;                // space around each child if there is no cell size
  bool hideInactive = true;    // hidden children get no cell
  bool repositionNow = false;  // arranges the children in the next update

  void Reposition();
  std::vector<Ref<Object>> GetChildList() const;  // in the order on the screen

 protected:
  void Start() override { Reposition(); }
  void Update() override;

 private:
  void PlaceCells(const std::vector<Ref<Object>>& children);
  void PlaceBySize(const std::vector<Ref<Object>>& children);
  void MoveToPivot(const std::vector<Ref<Object>>& children, Vec2 size);
};
