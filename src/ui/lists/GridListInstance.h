#pragma once

#include "ui/lists/GridList.h"

// A `GridList` that makes its cells from a template, at the places that the layout gives.
class GridListInstance : public GridList {
  REFLECTED
 public:
  struct ChildRenInfo {
    REFLECTED_RECORD
    Vec3 m_position, m_scale{1, 1, 1};
  };

  Ref<Object> childRen;  // the template
  std::vector<ChildRenInfo> ChildArray;

  void SetDatas(const Args& data) override;
  Ref<DataWrapContentItem> GetItem(int index);  // makes it if it doesn't exist yet
  void CreateItem();
  void SaveChildInfo();  // saves the places of the existing cells for new ones
  void DestoryAllChild();
};
