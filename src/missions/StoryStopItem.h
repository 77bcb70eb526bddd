#pragma once

#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/lists/DataWrapContentItem.h"

// A stop on the way of a travel. `place` counts from 0, `all` is the number of missions, and `left` are still
// to do.
struct StoryStop {
  std::string title;  // title of the travel, which is also in the names of its pictures
  int place = 0, all = 0, left = 0;

  int ahead() const { return left + place - all; }  // 0 for the mission to do now; below 0 it is done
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
