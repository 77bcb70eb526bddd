#pragma once

#include "platform/widgets/GridLayout.h"
#include "platform/widgets/ScrollView.h"
#include "ui/CustomViewItemUI.h"

// A list of a fixed number of entries, made of a template once and filled from data. It stands on the object
// of its scroll view; a feature's view derives from it and says what it shows in `RefreshAllItems()`.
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
  Vec3 GetItemPosition(int index) const;  // in the world
};
