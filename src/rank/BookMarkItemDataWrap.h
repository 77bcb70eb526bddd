#pragma once

#include "rank/RankListInfo.h"
#include "ui/DataWrapContentItem.h"

// A bookmark in the hall: a ranking, or the rewards that wait.
class BookMarkItemDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  void InitItem() override;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void UpdateAttribute(const Args& param) override;  // with the name of the chosen one

 private:
  void clickme(Object* go);

  RankListInfoPtr rankInfo;
};
