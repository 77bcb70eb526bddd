#pragma once

#include "building/ConstructionCtrller2.h"
#include "ui/DataWrapContentItem.h"

// The order board in the town: its notes show which letters can be answered, a tap opens it.
class OrderCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  bool _PlayDefaultClickSound() const override { return false; }
  void _OnClicked(int state) override;
  void UpdateBoard(const std::string& eventType, const Args& param);

 protected:
  void Start() override;
  void OnDestroy() override;
};

// A note on it, with a mark while all that the letter asks for is there.
class OrderStateDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  void InitItem() override;
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;

 private:
  Ref<Object> OK;
};
