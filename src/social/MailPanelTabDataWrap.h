#pragma once

#include "ui/DataWrapContentItem.h"

// A tab of the letters' window, called by its place in `MailEvent`: "children_1" are the letters that were
// read, "children_2" the others, "children_3" is for writing.
class MailPanelTabDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Object> UnSelectBg, SelectBg;

  void InitItem() override;
  void UpdateAttribute(const Args& params) override;

 private:
  void Choose(Object* go);
};
