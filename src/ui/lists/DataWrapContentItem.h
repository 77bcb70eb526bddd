#pragma once

#include "platform/base/Value.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

// Base of the cells of lists. A list has few cells and gives them other data while it scrolls. A feature's
// cell overrides `UpdateData` to show its data, and must call the base first:
//   void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
class DataWrapContentItem : public Component {
  REFLECTED
 public:
  const Value& Data() const { return mData; }
  int RealIndex() const { return mRealIndex; }
  bool HasData() const { return bHaveData; }

  virtual void InitItem() {}  // called once, in `Awake`
  // Touches on this cell. When a press becomes a drag, it ends with `go` = none.
  virtual void onPresshandler(Object* go, bool state) {}
  virtual void onToolTip(Object* go, bool state) {}
  virtual void onClick(Object* go) {}
  virtual void onDragStart(Object* go) {}
  // `go` is the line of the cell, `index` the place of that line among the lines, and `realIndex` the line of
  // the data.
  virtual void UpdateData(const Value& data, Object* go, int index, int realIndex);
  virtual void UpdateVisible();
  // A message from the list to all cells, for example which one is chosen.
  virtual void UpdateAttribute(const Args& params) {}
  void UpdateData(const Value& data);  // new data for the same place

 protected:
  void Awake() override { InitItem(); }

  Value mData;
  Ref<Object> mGo;
  int mIndex = 0, mRealIndex = 0;
  bool bHaveData = false;
};
