#pragma once

#include "config/data/missions.h"
#include "missions/StoryProxy.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/lists/DataWrapContentItem.h"

// A place in the travel office. It looks like a present at first, later it shows the progress and the time
// that is left.
class TouristStoryItem : public DataWrapContentItem {
  REFLECTED
 public:
  // Y of the name, with and without something below it.
  static constexpr float StoryItemNameY1 = -96, StoryItemNameY2 = -130;

  Ref<Object> FreeImg, NewImg, LockImg, TimeIcon, BowknotImg, AgainImg, InfoImg;
  Ref<Sprite> MissionImg, ProgressImg;
  Ref<Label> ProgressTxt, LeftTimeTxt, CityNameTxt;

  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void OnClick();

 protected:
  void OnDestroy() override { StopCountdown(); }

 private:
  void Show(StoryProxy::StoryState state, const Vd_storyConfig& row, const StoryProxy::Story& story);
  void StartCountdown(int seconds);
  void StopCountdown();

  std::string countdown_;
};
