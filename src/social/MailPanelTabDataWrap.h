#pragma once

#include "ui/lists/DataWrapContentItem.h"

// A tab of the letters' window. The names of the objects are given by `MailEvent`: "children_1" for read
// letters, "children_2" for unread ones, "children_3" for writing.
class MailPanelTabDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Object> UnSelectBg, SelectBg;

  void InitItem() override;
  void UpdateAttribute(const Args& params) override;

 private:
  void Choose(Object* go);
};
