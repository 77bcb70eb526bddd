#pragma once

#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/DataWrapContentItem.h"

// A stop on the way of a travel: the `place`th of `all` missions, of which so many are left.
struct StoryStop {
  std::string title;  // of the travel; its pictures are named after it
  int place = 0, all = 0, left = 0;

  int ahead() const { return left + place - all; }  // 0 is the mission to do now; below that it is done
};

class StoryStopItem : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Label> NumTxt;
  Ref<Sprite> Later, Now, Done;
  Ref<Object> LinePointColor, LinePointGray;

  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void OnClick();
};
