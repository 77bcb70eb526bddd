#pragma once

#include <functional>
#include <vector>

#include "config/data/items.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/GridLayout.h"

// A tab of the build shop with smaller tabs inside: a row of pictures, one for each group of things, and
// below it the list of the chosen group.
class SecondaryTab : public Component {
  REFLECTED
 public:
  using Rows = std::vector<const Module_item_storeConfig*>;
  using FillList = std::function<void(const Rows& rows, const Ref<Object>& grid)>;

  Ref<EventListener> LeftBtn, RightBtn;
  Ref<GridLayout> Horitonal;  // the row of pictures
  Ref<Object> TopIcon, tab;   // templates for a picture and for a list

  void Init(const Rows& group, const FillList& fill);
  void Locating(const std::string& key);
  Ref<Object> TabTo(const std::string& key) const;  // the picture to tap; none if its list is shown
  Ref<Object> List() const { return tabList.empty() ? Ref<Object>() : tabList[index]; }  // the chosen list

 private:
  void onLeftBtnClicked(Object* button) { Step(-1); }
  void onRightBtnClicked(Object* button) { Step(1); }
  void handleTopIconClicked(Object* icon);
  void Step(int by);
  void showTab();

  std::vector<Ref<Object>> topIcons, tabList;
  size_t index = 0;
};
