#pragma once

#include "building/ConstructionCtrller2.h"
#include "ui/lists/DataWrapContentItem.h"

// The order board in the town. Its notes show which orders can be delivered. A tap opens it.
class OrderCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  bool _PlayDefaultClickSound() const override;
  void _OnClicked(int state) override;
  void _OnUnlock() override;
  void UpdateBoard();

 protected:
  void Start() override;
};

// A note on the board. It has a mark when all goods for its order are there.
class OrderStateDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  void InitItem() override;
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;

 private:
  Ref<Object> OK;
};
