/*
 * Builds a grid of items under depot tabs and keeps track of the chosen cell. Opening settles the
 * item list, derives the depots from it, makes the tabs and activates the first, which fills the
 * grid; without depots the whole list is shown. A tap on a cell goes through _OnItemSelected,
 * which calls _OnShowSelectedItem for the subclass. Tabs are looked up in tabs_ by warehouse id,
 * so they must be made before one is activated.
 */
#include "ui/dialogs/SelectDepotItemUI.h"

#include <algorithm>

#include "config/TextOf.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(SelectDepotItemUI, UIBasePanel, m_LBTitle, m_LBStorageEmpty, m_GridTabs, m_GridItems,
        m_GridTabsTemplate, m_GridItemsTemplate, m_SVItems)

void SelectDepotItemUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  tabs_.clear();
  m_SelectCallback = {};
  const auto param = Arg<std::shared_ptr<OpenParam>>(args, 0);
  if (param) {
    m_LBTitle->SetText(param->title);
    m_SelectCallback = param->selectCallback;
    m_ListItems = param->listItems;
    m_OnlySpecifyItemList = param->onlySpecifyItemList;
    // An empty list stands for all that the player has. The flag is set as well, so that the tabs
    // choose from the items found here and not from the depot's own list. If the caller has set
    // the flag, an empty list stays empty.
    if (m_ListItems.empty() && !m_OnlySpecifyItemList) {
      m_OnlySpecifyItemList = true;
      m_ListItems = ItemProxy::Automatic()->FindAll(
          [](const auto& row) { return ItemProxy::Automatic()->GetItemCount(row.itemDefId) > 0; });
    }
  }
  Depots depots;
  for (const ItemInfoPtr& item : m_ListItems) {
    const auto depot = _GetDepotInfo(item->itemDefId);
    const auto isSame = [&](const auto& other) {
      return other->depotConfig->warehouseId == depot->depotConfig->warehouseId;
    };
    // The null test must stay in front, as isSame reads `depot`. Tabs keep the order in which
    // their depots first occur: items from warehouses 3, 1 and 3 give the tabs 3 and 1.
    if (depot && std::none_of(depots.begin(), depots.end(), isSame)) depots.push_back(depot);
  }
  m_LastSelectedItem.Init();
  // Clears the choice. Subclasses get index -1 here, before the new tabs and cells are made, so
  // their _OnShowSelectedItem can't rely on those.
  _OnItemSelected({}, nullptr, -1);
  // An override may change the list, so whether it is empty is tested only afterwards.
  _RefreshDepotTabs(depots);
  if (depots.empty()) {
    _RefreshItems(m_ListItems, m_SVItems, m_GridItems, m_GridItemsTemplate, m_LBStorageEmpty, true);
  } else {
    _ActiveDepotTab(depots.front()->depotConfig->warehouseId, true);
  }
}

// Tabs

DepotInfoPtr SelectDepotItemUI::_GetDepotInfo(int itemDefId)
{
  return DepotProxy::Automatic()->GetDepotByContainingItemDefId(itemDefId);
}

void SelectDepotItemUI::_RefreshDepotTabs(Depots& listDepots)
{
  _RefreshGridTabs(listDepots, m_GridTabs, m_GridTabsTemplate);
}

std::string SelectDepotItemUI::_GetDepotTabSpriteName(const DepotInfoPtr& depot)
{
  return depot->depotItemInfo ? ID::IIcon(depot->depotItemInfo->itemDefId) : "";
}

std::string SelectDepotItemUI::_GetDepotTabName(const DepotInfoPtr& depot)
{
  return depot->depotItemInfo ? ID::ItemName(depot->depotItemInfo->itemDefId) : "";
}

void SelectDepotItemUI::_RefreshGridTabs(const Depots& depots, const Ref<GridLayout>& grid,
                                         const Ref<Object>& pattern)
{
  size_t i = 0;
  for (const auto& tab : Utility::ResizeByTemplate(grid, pattern, static_cast<int>(depots.size()))) {
    const DepotInfoPtr& depot = depots[i++];
    // A tab has separate parts for its states. All get the same picture and name, so that none
    // keeps those of an earlier depot.
    for (const char* sprite :
         {"sprite_depot_icon", "sprite_active_depot_icon", "sprite_unactive_depot_icon"}) {
      Utility::SetPicture(tab, sprite, _GetDepotTabSpriteName(depot));
    }
    for (const char* label : {"lb_depot_name", "lb_active_depot_name", "lb_unactive_depot_name"})
      Utility::SetText(tab, label, _GetDepotTabName(depot));
    const auto button = Utility::FindComponent<EventListener>(tab);
    // The lambda copies the pointer, because the reference leads into a list that may be gone by
    // the time of the click.
    if (button) button->onClick = {this, [this, depot](Object*) { OnTabClicked(depot); }};
    tabs_[depot->depotConfig->warehouseId] = {depot, button, Utility::FindComponent<Toggle>(tab)};
  }
}

void SelectDepotItemUI::OnTabClicked(const DepotInfoPtr& depot)
{
  // Stored before the virtual step, so that an override can read which tab was clicked.
  clickedWarehouseId_ = depot->depotConfig->warehouseId;
  _OnDepotTabClicked(depot);
}

void SelectDepotItemUI::_OnDepotTabClicked(const DepotInfoPtr& depot)
{
  if (depot->depotItemInfo) m_LBTitle->SetText(ID::ItemName(depot->depotItemInfo->itemDefId));
  _RefreshItems(_GetDepotItems(depot), m_SVItems, m_GridItems, m_GridItemsTemplate, m_LBStorageEmpty, true);
}

void SelectDepotItemUI::_ActiveDepotTab(int warehouseId, bool triggerClick)
{
  const auto found = tabs_.find(warehouseId);
  if (found == tabs_.end()) return;
  // This is a copy, as the click runs code that subclasses can override. If that rebuilt tabs_,
  // the iterator would no longer be valid.
  const Tab tab = found->second;
  if (triggerClick) OnTabClicked(tab.depot);
  if (tab.toggle) tab.toggle->SetValue(true);
}

DepotInfoPtr SelectDepotItemUI::_GetDepotByWarehouseId(int warehouseId) const
{
  const auto found = tabs_.find(warehouseId);
  return found == tabs_.end() ? nullptr : found->second.depot;
}

// Items

SelectDepotItemUI::Items SelectDepotItemUI::_GetDepotItems(
    const DepotInfoPtr& depot, const std::function<bool(const ItemInfoPtr& item)>& filter) const
{
  if (!depot) return {};
  // Without a fixed list the depot's items are returned whole, and the filter isn't used.
  if (!m_OnlySpecifyItemList) return depot->items;
  // A filter replaces the warehouse test, so it must check the depot itself if that matters.
  // Without a filter, items that have no itemDef are left out.
  const auto fits = [&](const ItemInfoPtr& item) {
    if (filter) return filter(item);
    return item->itemDef && item->itemDef->warehouseId == depot->depotConfig->warehouseId;
  };
  Items items;
  std::copy_if(m_ListItems.begin(), m_ListItems.end(), std::back_inserter(items), fits);
  return items;
}

void SelectDepotItemUI::_RefreshItems(const Items& items, const Ref<ScrollView>& view,
                                      const Ref<GridLayout>& grid, const Ref<Object>& pattern,
                                      const Ref<Label>& emptyLabel, bool resetPosition)
{
  if (!view || !grid || !pattern) return;
  // Rows are named by their numbers. Clear the old names first, so that a hidden row isn't found.
  for (Object* cell : grid->object()->children()) cell->name.clear();
  int index = 0;
  for (const auto& cell : Utility::ResizeByTemplate(grid, pattern, static_cast<int>(items.size()))) {
    const ItemInfoPtr item = items[index];
    // _LocatTo finds the cell by this name. It is the index in `items`, which can differ from the
    // place in the sorted grid.
    cell->name = std::to_string(index);
    // In some windows a second tap ends the choice, but not the second half of a double tap.
    const auto choose = [=, this](Object* touched) {
      const bool isChosen = touched == m_SelectedItem.goItem.get();
      if (!isChosen || !Ui::IsDoubleTap()) _OnItemSelected(Ref<Object>(touched), item, index);
    };
    EventListener::Get(*cell)->onClick = {this, choose};
    // The handler already holds its own copy of `index`, so counting up here doesn't change what a
    // tap reports.
    _OnUpdateItem(cell, item, index++);
  }
  if (emptyLabel) emptyLabel->SetText(items.empty() ? TextOf("common_hint_storageEmpty") : "");
  grid->Reposition();  // their order may depend on the items
  if (resetPosition) view->ResetPosition();
}

void SelectDepotItemUI::_OnUpdateItem(const Ref<Object>& cell, const ItemInfoPtr& item, int)
{
  if (cell && item) GameObjectExtends::RefreshItemIconUI(cell, item->itemDefId, item->itemCount());
}

void SelectDepotItemUI::_OnItemSelected(const Ref<Object>& cell, const ItemInfoPtr& item, int index)
{
  // The old choice is saved first, so that a subclass can unmark its cell: after item 12 and then
  // item 15, the last one is 12 and the current one 15.
  m_LastSelectedItem = m_SelectedItem;
  m_SelectedItem = {cell, item ? item->itemDefId : -1};
  _OnShowSelectedItem(m_LastSelectedItem, index);
}

std::pair<Ref<GridLayout>, Ref<ScrollView>> SelectDepotItemUI::_GetItemsGridAndSV(int)
{
  return {m_GridItems, m_SVItems};
}

int SelectDepotItemUI::_GetDefaultCount(int itemDefId, int max) const
{
  // Half of what the player has, rounded down and limited by `max`. With a `max` of 5, 7 owned
  // give 3 and 20 give 5. A single one gives 0.
  return std::min(ItemProxy::Automatic()->GetItemCount(itemDefId) / 2, max);
}

// Scrolls at once: a list that moves later would move under the player's finger.
void SelectDepotItemUI::_LocatTo(int itemDefId, bool autoSelect)
{
  // The grid must already show this depot's list, since the index found here serves as the name of
  // a cell.
  const Items items = _GetDepotItems(_GetDepotInfo(itemDefId));
  const auto found = std::find_if(items.begin(), items.end(),
                                  [&](const ItemInfoPtr& item) { return item->itemDefId == itemDefId; });
  const auto [grid, view] = _GetItemsGridAndSV(itemDefId);
  if (found == items.end() || !grid || !view) return;
  const Ref<Object> cell = grid->object()->Find(std::to_string(found - items.begin()));
  const auto cells = grid->GetChildList();  // they may be sorted
  const auto line = (std::ranges::find(cells, cell) - cells.begin()) / std::max(grid->perLine, 1);
  const float hidden = static_cast<float>(line + 1) * grid->cellHeight - view->panel()->clipRegion.w;
  // The distance is counted from the top, so the list must return there first.
  view->ResetPosition();
  view->MoveRelative({0, std::max(hidden, 0.0f), 0});
  view->RestrictWithinBounds(true);
  if (!autoSelect || !cell) return;
  if (const auto toggle = Utility::FindComponent<Toggle>(cell)) toggle->SetValue(true);
  // Runs the handler that _RefreshItems has set, so this choice takes the same way as a tap.
  EventListener::Get(*cell)->onClick(cell.get());
}
