/*
 * Keeps the data and the place of a cell and shows or hides it to match. The short `UpdateData`
 * goes through the virtual one with the remembered place, so a derived cell's override also runs
 * on a plain refresh.
 */
#include "ui/lists/DataWrapContentItem.h"

#include "platform/base/Reflection.h"
#include "platform/drawing/Renderer.h"
#include "ui/lists/GridList.h"

REFLECT(DataWrapContentItem, Component)

namespace {

void ShowParts(Object& part, bool isShown)
{
  for (const auto& renderer : part.GetAll<Renderer>()) renderer->SetEnabled(isShown);
  for (Object* child : part.children()) {
    // A child that is switched off is skipped with everything below it, so its renderers keep
    // their state.
    if (child->activeSelf()) ShowParts(*child, isShown);
  }
}

}  // namespace

void DataWrapContentItem::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  bHaveData = !data.isNone();
  mData = data;
  mGo = go;
  mIndex = index;
  mRealIndex = realIndex;
  UpdateVisible();
}

void DataWrapContentItem::UpdateData(const Value& data)
{
  UpdateData(data, mGo.get(), mIndex, mRealIndex);
}

// In a scrolling list an empty cell must keep its place, so only its parts are hidden.
void DataWrapContentItem::UpdateVisible()
{
  const Ref<Object> cell = object();
  // A `GridList` doesn't scroll, so here the whole object can be switched off.
  if (cell->parent() && cell->parent()->Get<GridList>()) return cell->SetActive(bHaveData);
  cell->SetActive(true);
  ShowParts(*cell, bHaveData);
}
