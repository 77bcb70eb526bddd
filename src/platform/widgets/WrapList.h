#pragma once

#include <vector>

#include "platform/base/Event.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

class Panel;

// Few lines that stand for many: a line that leaves the view comes in again on the other side and is reported
// with its new index. The index follows from the place: lines at 0, -1, -2 … downward, or 0, 1, 2 … to the
// right.
class WrapList : public Component {
  REFLECTED
 public:
  int itemSize = 100;
  int minIndex = 0, maxIndex = 0;  // equal: no limit
  bool cull = true;                // hides lines outside the view, but for a pressed one
  bool hideInactive = false;
  bool fromEnd = false;  // the last line stands at 0, the others above it
  bool firstTime = true;
  std::vector<Ref<Object>> children;
  Event<Object*, int, int> onInitializeItem;  // line, its place in `children`, its index

  void Start() override;
  virtual void OnClipMove(Panel* panel);
  virtual void SortByPlace();
  virtual void SortByName();
  virtual void PlaceChildren();
  virtual void WrapContent();
  virtual void UpdateItem(Object* item, int index);
  virtual void MoveAllItemsOffset(int moveIndex);

 protected:
  bool FindScroll();
  virtual bool IsInRange(int index) const;
  int IndexOf(const Object& item) const;

  Ref<Panel> panel_;
  bool isHorizontal_ = false;

 private:
  void TakeChildren();
  void Cull(Object& child, float distance, float viewSize);
};
