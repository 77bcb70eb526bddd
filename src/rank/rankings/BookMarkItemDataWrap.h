#pragma once

#include "rank/rankings/RankListInfo.h"
#include "ui/lists/DataWrapContentItem.h"

// A bookmark in the hall. It opens a ranking, or the rewards that wait.
class BookMarkItemDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  void InitItem() override;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void UpdateAttribute(const Args& param) override;  // gets the name of the chosen bookmark's cell

 private:
  void clickme(Object* go);

  RankListInfoPtr rankInfo;
  Color colornoselect{85 / 255.f, 72 / 255.f, 54 / 255.f, 1}, colorselect{1, 1, 1, 1};  // of the title
};
