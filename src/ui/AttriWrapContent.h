#pragma once

#include <memory>

#include "platform/scene/Component.h"
#include "ui/IAttriWrapContentImp.h"

// Sets up a list that goes round from a few numbers: the size of a cell, and how many are seen across and
// down. Its object also carries the sprite, collider and `DragScroll` for the finger, and a `DataWrapContent`
// for the data; a scroll view with its panel lies below, and a `WrapList` in that. See "pieces/WrapList".
class AttriWrapContent : public Component {
  REFLECTED
 public:
  using Movement = AttriWrapMovement;
  MEMBER_ENUM(ScrollType, Wrap_Content)

  int CellHeight = 100, CellWidth = 100;
  int ColLimit = 3, RowLimit = 3;
  int Peek = 0;  // so much of the next row is seen, which shows that the list goes on
  Movement movement = Movement::Horizontal;
  Ref<Object> ItemPrefab;
  ScrollType SType = ScrollType::Wrap_Content;

  bool InitGridAttribute();
  bool InitSuccess() const { return bInitSuccess; }
  IAttriWrapContentImp* Imp() const { return mImp.get(); }

 protected:
  void Awake() override;

 private:
  std::unique_ptr<IAttriWrapContentImp> mImp;
  bool bInitSuccess = false;
};
