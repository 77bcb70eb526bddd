#pragma once

#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "social/MailProxy.h"
#include "ui/lists/DataWrapContentItem.h"

// A letter in a list: the sender, the date, the title, and whether there are things in it. Near the end of
// the list it fetches the next page.
class MailItemDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Label> Title, Time, Num;
  Ref<Sprite> Head;
  Ref<Object> Enclosure, Check, Ok;

  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void UpdateAttribute(const Args&) override { ShowTick(); }
  void onClick(Object* go) override;

 private:
  void ShowTick();

  MailPtr mail_;
};
