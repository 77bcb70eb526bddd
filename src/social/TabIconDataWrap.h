#pragma once

#include "ui/lists/DataWrapContentItem.h"

// A tab for a depot from which gifts are chosen. The tab of the flower depot has a 1 in its name.
class TabIconDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  void InitItem() override;
  void UpdateAttribute(const Args& params) override;

 private:
  void onClickMe(Object* go);
};
