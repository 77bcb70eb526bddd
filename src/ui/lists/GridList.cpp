#include "ui/lists/GridList.h"

#include "platform/base/Reflection.h"
#include "platform/scene/Guard.h"

REFLECT(GridList, Component, ChildrenNamePrefix)

// The number in a child's name gives its place in the list. The first missing number ends the list.
void GridList::Awake()
{
  childrensByOrder.clear();
  while (const auto cell = object()->Find(ChildrenNamePrefix + std::to_string(GridNum() + 1)))
    childrensByOrder.push_back(cell);
}

void GridList::SetDatas(const Args& data)
{
  for (int i = 0; i < GridNum(); i++) Fill(childrensByOrder[i], data, i);
}

// If one cell fails, the others still get their data.
void GridList::Fill(const Ref<Object>& cell, const Args& data, int index)
{
  const auto item = cell ? cell->Get<DataWrapContentItem>() : Ref<DataWrapContentItem>();
  if (!item) return;
  const bool isThere = index < static_cast<int>(data.size());
  Guard(cell.get(), [&] { item->UpdateData(isThere ? data[index] : Value(), object().get(), index, index); });
}

void GridList::UpdateAttribute(const Args& param)
{
  for (const auto& cell : childrensByOrder) {
    const auto item = cell ? cell->Get<DataWrapContentItem>() : Ref<DataWrapContentItem>();
    if (item) item->UpdateAttribute(param);
  }
}

void GridList::HideAllChilds()
{
  for (int i = 0; i < GridNum(); i++) SetChildState(i, false);
}

void GridList::SetChildState(int index, bool state)
{
  if (index >= 0 && index < GridNum() && childrensByOrder[index]) childrensByOrder[index]->SetActive(state);
}
