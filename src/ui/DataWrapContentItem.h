#pragma once

#include "platform/base/Value.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

// Base of the cells of lists. A list has few cells, and binds them to other data as it is scrolled or filled
// anew; a feature's cell overrides `UpdateData` to show them, after it has called the base:
//   void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
class DataWrapContentItem : public Component {
  REFLECTED
 public:
  const Value& Data() const { return mData; }
  int RealIndex() const { return mRealIndex; }
  bool HasData() const { return bHaveData; }

  virtual void InitItem() {}  // once, when the cell wakes
  // What happens on the list above this cell. A press that becomes a drag ends without an object.
  virtual void onPresshandler(Object* go, bool state) {}
  virtual void onToolTip(Object* go, bool state) {}
  virtual void onClick(Object* go) {}
  virtual void onDragStart(Object* go) {}
  // With the line that the cell stands in, the line's place in the list, and the line of data that it shows.
  virtual void UpdateData(const Value& data, Object* go, int index, int realIndex);
  virtual void UpdateVisible();
  virtual void UpdateAttribute(const Args& params) {}  // what the list tells all its cells, say who is chosen
  void UpdateData(const Value& data);                  // in the same place

 protected:
  void Awake() override { InitItem(); }

  Value mData;
  Ref<Object> mGo;
  int mIndex = 0, mRealIndex = 0;
  bool bHaveData = false;
};
