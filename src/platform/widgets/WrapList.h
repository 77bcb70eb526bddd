#pragma once

#include <vector>

#include "platform/base/Event.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

class Panel;

// Shows a long list with few lines. When a line leaves the view, it is moved to the other end, and the
// callback gets its new index. The index depends on the position: 0, -1, -2 and so on downwards, or 0, 1, 2
// to the right. While the component is disabled, nothing moves.
class WrapList : public Component {
  REFLECTED
 public:
  int itemSize = 100;
  int minIndex = 0, maxIndex = 0;  // if both are equal, there is no limit
  bool cull = true;                // hides lines outside the view, except one that a finger presses
  bool hideInactive = false;       // ignores hidden lines
  bool fromEnd = false;            // the last line is at 0 and the others are above it
  bool firstTime = true;
  std::vector<Ref<Object>> children;
  Event<Object*, int, int> onInitializeItem;  // the arguments: line, its place in `children`, its index

  void Start() override;
  virtual void OnClipMove(Panel* panel);
  virtual void SortByPlace();
  virtual void SortByName();
  virtual void PlaceChildren();
  virtual void WrapContent();
  virtual void UpdateItem(Object* item, int index);
  virtual void MoveAllItemsOffset(int moveIndex);

  // The area of all lines from the first to the last index, relative to the list. Empty when there is no
  // limit. The scroll view stops at its edges.
  virtual Bounds extent() const;

 protected:
  bool FindScroll();
  // Subclasses may change these.
  virtual bool IsInRange(int index) const;
  // `distance` is measured from the middle of the view.
  virtual bool IsShown(int place, float distance, float viewSize) const;
  int IndexAt(float place) const;

  Ref<Panel> panel_;
  bool isHorizontal_ = false;

 private:
  void TakeChildren();
  float& PlaceOf(Object& line) const;
  bool Wrap(Object& line, float distance, float round);
};
