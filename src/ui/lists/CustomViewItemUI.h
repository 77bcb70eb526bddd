#pragma once

#include <string>
#include <vector>

#include "items/goods/EntityData.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

// An entry of a `CustomView`: a picture, a title, a number, rewards, and some objects of which only one is
// visible.
class CustomViewItemUI : public Component {
  REFLECTED
 public:
  Ref<Sprite> Icon;
  Ref<Label> Title, Num;
  std::vector<Ref<Object>> StateGameObjects;
  std::vector<Ref<Sprite>> RewardIcons;
  std::vector<Ref<Label>> RewardNums;  // numbers beside the reward icons
  int Index = 0;

  virtual void InitItem(const Value& info, int idx);
  virtual void RefreshItem() {}
  void SetItemUI(const std::string& iconName, const std::string& title, const std::string& numText);
  // If `count` is more than 1, the title is the text id with "_s", which is the plural.
  void SetItemUI(const std::string& iconName, const std::string& title, const std::string& numText,
                 int count);
  void SetRewardIcons(const EntityList& entityDatas);
  void SetCurrentState(int stateIndex) { ShowOne(StateGameObjects, stateIndex); }
  // Shows one object and hides the others. It does nothing when there is no object with this index.
  static void ShowOne(const std::vector<Ref<Object>>& objects, int shown);

 protected:
  Value _infoData;
};
