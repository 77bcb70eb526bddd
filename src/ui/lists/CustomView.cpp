/*
 * Fills a fixed set of entries from a list of data. The overload of `RefreshAllItems` with data
 * makes the entries through `CreateItems` if there are none, then gives each one its data or hides
 * it. The overload without arguments throws until a derived view overrides it.
 */
#include "ui/lists/CustomView.h"

#include <stdexcept>

#include "platform/base/Reflection.h"
#include "platform/scene/Guard.h"
#include "platform/widgets/Panel.h"

REFLECT(CustomView, Component, Scrollview, Grid, ItemPrefab, ItemCount,
        (OnClickItem, &CustomView::OnClickItem))

void CustomView::RefreshAllItems()
{
  throw std::logic_error("Need override");
}

void CustomView::CreateItems(int itemCount, const Ref<Object>& parent)
{
  if (!ItemPrefab) return;
  ItemPrefab->SetActive(true);
  for (int i = 0; i < itemCount; i++) {
    const Ref<Object> made = ItemPrefab->Clone(parent);
    made->name = "item" + std::to_string(i + 1);
    // The result isn't checked, so `Items` may hold empty refs. The loops and `GetItemPosition`
    // test for them.
    Items.push_back(made->Get<CustomViewItemUI>());
  }
  ItemPrefab->SetActive(false);
}

void CustomView::RefreshAllItems(const Args& objectList, const Ref<Object>& parent)
{
  // Once entries exist, `parent` and a new `ItemCount` have no effect. With 5 entries and 7 data,
  // the last 2 data aren't shown.
  if (Items.empty()) CreateItems(ItemCount, parent);
  for (size_t i = 0; i < Items.size(); i++) {
    const auto item = Items[i];
    if (!item) continue;
    const bool isThere = i < objectList.size();
    item->object()->SetActive(isThere);
    if (isThere) Guard(item->object().get(), [&] { item->InitItem(objectList[i], static_cast<int>(i)); });
  }
}

void CustomView::ReposionNow()
{
  if (Grid) Grid->repositionNow = true;
}

void CustomView::ResetPosionScrollView()
{
  Scrollview->ResetPosition();
  object()->localPosition = {};
  if (const auto panel = object()->Get<Panel>()) panel->clipOffset = {};
}

Vec3 CustomView::GetItemPosition(int index) const
{
  const bool isThere = index >= 0 && index < static_cast<int>(Items.size()) && Items[index];
  return isThere ? Items[index]->object()->position() : Vec3();
}
