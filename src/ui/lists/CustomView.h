#pragma once

#include "platform/widgets/GridLayout.h"
#include "platform/widgets/ScrollView.h"
#include "ui/lists/CustomViewItemUI.h"

// A list with a fixed number of entries, which are made once from a template. It stands on the object of its
// scroll view. A feature derives its own view and fills the entries in `RefreshAllItems()`.
class CustomView : public Component {
  REFLECTED
 public:
  Ref<ScrollView> Scrollview;
  Ref<GridLayout> Grid;
  Ref<Object> ItemPrefab;
  int ItemCount = 0;
  std::vector<Ref<CustomViewItemUI>> Items;

  virtual void RefreshAllItems();
  virtual void ReposionNow();
  virtual void OnClickItem(int index) {}
  void RefreshAllItems(const Args& objectList, const Ref<Object>& parent);
  void CreateItems(int itemCount, const Ref<Object>& parent);
  void ResetPosionScrollView();
  Vec3 GetItemPosition(int index) const;  // position in the world
};
