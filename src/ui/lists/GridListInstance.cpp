/*
 * Makes the cells of a grid when they are first needed. `ChildArray` holds a position and a scale
 * for each cell and so limits their number. `SetDatas` asks `GetItem` for each place, and this
 * calls `CreateItem` until the place exists. `SaveChildInfo` fills `ChildArray` from children that
 * are already there.
 */
#include "ui/lists/GridListInstance.h"

#include "platform/base/Reflection.h"

REFLECT_RECORD(GridListInstance::ChildRenInfo, m_position, m_scale)
REFLECT(GridListInstance, GridList, childRen, ChildArray)

void GridListInstance::SetDatas(const Args& data)
{
  for (int i = 0; i < static_cast<int>(ChildArray.size()); i++) {
    GetItem(i);
    // Places without data are filled too: `Fill` passes an empty `Value`, which hides the cell.
    Fill(i < GridNum() ? childrensByOrder[i] : Ref<Object>(), data, i);
  }
}

Ref<DataWrapContentItem> GridListInstance::GetItem(int index)
{
  if (index >= 0 && index < GridNum() && !childrensByOrder[index]) {
    childrensByOrder.erase(childrensByOrder.begin() + index, childrensByOrder.end());
  }
  while (index >= GridNum() && GridNum() < static_cast<int>(ChildArray.size()) && childRen) CreateItem();
  // The result is empty for an index outside `ChildArray`, or if the cell is missing and there is
  // no template.
  return index >= 0 && index < GridNum() ? childrensByOrder[index]->Get<DataWrapContentItem>()
                                         : Ref<DataWrapContentItem>();
}

void GridListInstance::CreateItem()
{
  const size_t place = childrensByOrder.size();
  if (!childRen || place >= ChildArray.size()) return;
  const Ref<Object> cell = childRen->Clone(object());
  cell->localPosition = ChildArray[place].m_position;
  cell->localScale = ChildArray[place].m_scale;
  // Names count from 1, so place 0 becomes "children_1" with the default prefix. `GridList::Awake`
  // and `SaveChildInfo` search for these names.
  cell->name = ChildrenNamePrefix + std::to_string(place + 1);
  cell->SetActive(true);
  childrensByOrder.push_back(cell);
}

void GridListInstance::SaveChildInfo()
{
  ChildArray.clear();
  while (const auto cell = object()->Find(ChildrenNamePrefix + std::to_string(ChildArray.size() + 1)))
    ChildArray.push_back({cell->localPosition, cell->localScale});
}

void GridListInstance::DestoryAllChild()
{
  const auto children = object()->children();
  // The loop walks over a copy, because destroying a child changes the list of children.
  for (Object* child : std::vector<Object*>(children.begin(), children.end())) child->DestroyNow();
  childrensByOrder.clear();
}
