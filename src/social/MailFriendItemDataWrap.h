#pragma once

#include "net/records/people.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/lists/DataWrapContentItem.h"

// A friend to whom the player can write.
class MailFriendItemDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Label> Name;
  Ref<Sprite> Head;
  Ref<Object> bgSelect, bghint;

  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void UpdateAttribute(const Args& params) override;  // gets the friend who is selected
  void onClick(Object* go) override;

 private:
  void Choose(int userId);

  std::shared_ptr<Vo::FriendInfo> mdata;
};
