#pragma once

#include <vector>

#include "platform/base/Event.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

class Panel;

// Few lines that stand for many: a line that leaves the view comes in again on the other side and is reported
// with its new index. The index follows from the place: lines at 0, -1, -2 … downward, or 0, 1, 2 … to the
// right. While it is switched off all stays as it is.
class WrapList : public Component {
  REFLECTED
 public:
  int itemSize = 100;
  int minIndex = 0, maxIndex = 0;  // equal: no limit
  bool cull = true;                // hides lines outside the view, but for one that a finger holds
  bool hideInactive = false;       // leaves hidden lines out
  bool fromEnd = false;            // the last line stands at 0, the others above it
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

  // The room of all lines from the first index to the last, in its own space; empty when there is no limit.
  // The scroll view stops at its ends.
  virtual Bounds extent() const;

 protected:
  bool FindScroll();
  // What a subclass may see otherwise.
  virtual bool IsInRange(int index) const;
  virtual bool IsShown(int place, float distance, float viewSize) const;  // from the view's centre
  int IndexAt(float place) const;

  Ref<Panel> panel_;
  bool isHorizontal_ = false;

 private:
  void TakeChildren();
  float& PlaceOf(Object& line) const;
  bool Wrap(Object& line, float distance, float round);
};
