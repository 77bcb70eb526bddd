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
};
