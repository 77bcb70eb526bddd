#pragma once

#include <vector>

#include "platform/base/Delegate.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Widget.h"

// Lays out its children in lines: to the right and then a line lower, or downward and then a column to the
// right. Without a cell size each takes the room of its widgets.
class GridLayout : public Component {
  REFLECTED
 public:
  MEMBER_ENUM(Arrange, Horizontal, Vertical)
  MEMBER_ENUM(Sort, None, Name, X, Y, Custom)

  float cellWidth = 0, cellHeight = 0;
  int perLine = 0;  // 0: one line
  Arrange arrange = Arrange::Horizontal;
  Sort sort = Sort::None;
  Delegate<int(Object*, Object*)> compare;  // for Custom: below 0 when the first comes first
  Pivot pivot = Pivot::TopLeft;             // TopLeft: the first cell's centre lies at the origin
  Vec2 padding;                             // around each cell of a size of its own
  bool hideInactive = true;                 // hidden children take no cell
  bool repositionNow = false;               // lays out in the next update

  void Reposition();
  std::vector<Ref<Object>> GetChildList() const;  // in display order

 protected:
  void Start() override { Reposition(); }
  void Update() override;

 private:
  void PlaceCells(const std::vector<Ref<Object>>& children);
  void PlaceBySize(const std::vector<Ref<Object>>& children);
  void MoveToPivot(const std::vector<Ref<Object>>& children, Vec2 size);
};
