#pragma once

#include <string>
#include <vector>

#include "items/EntityData.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

// An entry of a `CustomView`: a picture, a title, a number, rewards, and parts of which one shows at a time.
class CustomViewItemUI : public Component {
  REFLECTED
 public:
  Ref<Sprite> Icon;
  Ref<Label> Title, Num;
  std::vector<Ref<Object>> StateGameObjects;
  std::vector<Ref<Sprite>> RewardIcons;
  std::vector<Ref<Label>> RewardNums;  // beside the icons
  int Index = 0;

  virtual void InitItem(const Value& info, int idx);
  virtual void RefreshItem() {}
  void SetItemUI(const std::string& iconName, const std::string& title, const std::string& numText);
  // More than one take the plural, the title with "_s".
  void SetItemUI(const std::string& iconName, const std::string& title, const std::string& numText,
                 int count);
  void SetRewardIcons(const EntityList& entityDatas);
  void SetCurrentState(int stateIndex) { ShowOne(StateGameObjects, stateIndex); }
  // The others are hidden. Nothing changes for one that there isn't.
  static void ShowOne(const std::vector<Ref<Object>>& objects, int shown);

 protected:
  Value _infoData;
};
