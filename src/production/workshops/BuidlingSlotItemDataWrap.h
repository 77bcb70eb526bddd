#pragma once

#include "platform/widgets/Label.h"
#include "production/making/BuildingWorkmenSlotInfo.h"
#include "ui/lists/DataWrapContentItem.h"
#include "ui/parts/CustomButton.h"
#include "ui/parts/CustomIcon.h"

// A slot of a workshop. The first slot shows the time left and the price to finish the product now. A locked
// slot shows the price to open it.
class BuidlingSlotItemDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<CustomIcon> Icon;
  Ref<Object> Timer, Background;
  Ref<Object> Clock;  // on a product that is made at the same time as the first one
  Ref<CustomButton> SkipBtn;
  Ref<Label> Tip, TimerLabel;

  void InitItem() override;
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  bool isFree() const { return info && info->isFree(); }

 private:
  void ShowArrival();
  void ShowTimer();
  void UpdateSkipCoolMoney();
  void TimerUpdate(int leftSeconds, const std::string& strLeftSeconds, const Args& param);
  void SkipBtnClick(Object* go);

  SlotPtr info;
};
