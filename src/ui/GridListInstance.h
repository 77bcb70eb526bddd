#pragma once

#include "ui/GridList.h"

// A `GridList` that makes its cells itself, of a template, at the places that the layout lists.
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
  Ref<DataWrapContentItem> GetItem(int index);  // made when it isn't there yet
  void CreateItem();
  void SaveChildInfo();  // takes the places of the cells that are there for those to come
  void DestoryAllChild();
};
