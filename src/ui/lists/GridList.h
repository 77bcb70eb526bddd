#pragma once

#include <string>
#include <vector>

#include "ui/lists/DataWrapContentItem.h"

// A list with a fixed number of cells: its children "children_1", "children_2" and so on. `SetDatas` fills
// them in this order and hides the others.
class GridList : public Component {
  REFLECTED
 public:
  std::string ChildrenNamePrefix = "children_";
  std::vector<Ref<Object>> childrensByOrder;

  int GridNum() const { return static_cast<int>(childrensByOrder.size()); }
  virtual void SetDatas(const Args& data);
  virtual void UpdateAttribute(const Args& param);
  void HideAllChilds();
  void SetChildState(int index, bool state);

 protected:
  void Awake() override;
  void Fill(const Ref<Object>& cell, const Args& data, int index);
};
