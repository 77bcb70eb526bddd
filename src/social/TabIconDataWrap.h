#pragma once

#include "ui/DataWrapContentItem.h"

// A tab for one of the depots out of which gifts are chosen. The name of the flower depot's has a 1.
class TabIconDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  void InitItem() override;
  void UpdateAttribute(const Args& params) override;

 private:
  void onClickMe(Object* go);
};
