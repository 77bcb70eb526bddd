#pragma once

#include <memory>

#include "platform/base/Enum.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

class IAttriWrapContentImp;

// Builds a list that uses a few cells again and again while it scrolls. The layout gives the size of a cell
// and how many are visible across and down. The same object has a sprite, a collider and a `DragScroll` for
// the finger, and a `DataWrapContent` for the data. Below it are a scroll view with its panel, and a
// `WrapList`. See "pieces/WrapList".
class AttriWrapContent : public Component {
  REFLECTED
 public:
  AttriWrapContent();
  ~AttriWrapContent() override;

  MEMBER_ENUM(Movement, Horizontal, Vertical)
  MEMBER_ENUM(ScrollType, Wrap_Content)

  int CellHeight = 100, CellWidth = 100;
  int ColLimit = 3, RowLimit = 3;
  int Peek = 0;  // how much of the next row is visible, so that the player sees that the list goes on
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
