/*
 * Fills the build shop from the store config and brings things from it onto the map. InitPanel
 * builds the tabs and lists, and Wire connects each icon to the handlers here. A drag passes
 * MayDrag, onDragOut and OnDrop; a tap goes through OnTap, which looks for a place itself. Both
 * hand ordinary things to UnpaidThing with Drop as the callback that builds them, while paint goes
 * to DecorationRun. vToggles and tabContents share their positions, so one index stands for a tab
 * and its content.
 */
#include "catalogue/ThingFactoryUI.h"

#include <algorithm>
#include <map>

#include "catalogue/DecorationRun.h"
#include "catalogue/FactoryThingItem.h"
#include "catalogue/GameDragDropItem.h"
#include "catalogue/HintManager.h"
#include "catalogue/SecondaryTab.h"
#include "catalogue/ThingRow.h"
#include "catalogue/UnpaidThing.h"
#include "config/ConfigManager.h"
#include "config/VadiriZuz.h"
#include "config/data/StoreType.h"
#include "config/data/buildings.h"
#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "core/time/Defer.h"
#include "engine/messages/Tell.h"
#include "engine/windows/JumpCenter.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/Module_item_storeConfigX.h"
#include "items/town/GuideEvent.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/ground/LevelUnlockTip.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ConstructionManager.h"
#include "map/things/ThingKinds.h"
#include "map/things/UtilityItemManager.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/ScrollView.h"
#include "shop/FlowerShopCtrller.h"
#include "ui/drag/UIDragDropRoot.h"
#include "ui/tips/UITipHelper.h"

REFLECT(ThingFactoryUI, UIBasePanel, xxVTS, tab, tabSec, item, m_LBCOCCoin, m_LBCollectionCoin,
        RefreshCurrentToggle)

using KelEngine::UI::UIModule;

// A second name for the same variable, so a change through either one is seen by both.
Ref<ManipulateUI>& ThingFactoryUI::manipulateUI = LevelUnlockTip::manipulateUI;

namespace {

// Wallpapers and floors change the flower shop and don't stand on a cell.
bool IsPaint(const PutItem& item)
{
  // Doors are recognised by their subtype and go the same way as paint.
  return item.type() == ThingType::FlowerShopWallAndfloor || item.subtype() == CommonItemID::Door_Subtype;
}

// The cells that it doesn't leave again while it is dragged. For furniture and carpets this is the free floor
// of the flower shop. For other things the list is empty: they may go anywhere.
std::vector<Grid> ShopFloorFor(const PutItem& item)
{
  FlowerShopCtrller::Grids door, open, close;
  const bool isForFloor =
      item.subtype() == CommonItemID::Furniture_Subtype || item.subtype() == CommonItemID::Carpet_Subtype;
  const auto shop = isForFloor ? MapCtrller::I->GetFlowerShopOnMap() : Ref<FlowerShopCtrller>();
  if (shop) shop->GetDoorAndOpenCloseGrids(door, open, close);
  // Without a shop, or for other things, the list is still empty, which lifts the restriction.
  return open;
}

bool IsOffered(const Module_item_storeConfig& row)
{
  // A temporary item, made just to ask about its kind. Its itemInfo is tested before the kind is
  // asked.
  PutItem item;
  item.itemInfo = ItemProxy::Automatic()->GetItemInfo(row.itemDefId);
  return row.storeType == StoreType::Main && item.itemInfo && (IsPaint(item) || ThingKinds::Of(item).drop);
}

// Whether it was released over the map, and not over a button or a window.
bool IsMap(const Object* surface)
{
  const auto main = UIModule::Instance()->GetUIBase(WindowName::GameMainUI);
  // The finger is over the map when the hit object is the main screen itself and not one of its
  // children.
  return main && main->object().get() == surface;
}

std::string WithoutSmallTab()
{
  return VadiriZuz::ConstString("module_item_store_weight_secondary");
}

}  // namespace

// The stock

void ThingFactoryUI::InitRecyclables()
{
  // Starts an empty count again, so nothing from an earlier one remains. Storable things get an
  // entry even when the count is 0.
  Recyclables.emplace();
  for (const auto* row : ConfigManager::FindAll(&Module_item_storeConfig::storeType, StoreType::Main)) {
    const auto* building = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, row->itemDefId);
    if (building && building->storable)
      (*Recyclables)[row->itemDefId] = ItemProxy::Automatic()->GetItemCount(row->itemDefId);
  }
}

// Things that can't be taken back may be in stock too, for example a bed that was paid but couldn't be
// placed.
int ThingFactoryUI::InStock(int defId)
{
  const int* const stored = StoredBuildings::Of(defId);
  // The pointer tells "no entry" from "none left": a stored 0 is returned as 0 and doesn't fall
  // back to the item count.
  return stored ? *stored : ItemProxy::Automatic()->GetItemCount(defId);
}

// Tabs and lists

std::string ThingFactoryUI::GetWithoutNumber(const std::string& key)
{
  // "2_fs_button_class_planter" becomes "fs_button_class_planter". Without an underscore find
  // gives npos, and adding 1 makes it 0, so the whole key is returned.
  return key.substr(key.find('_') + 1);
}

void ThingFactoryUI::InitPanel()
{
  UIBasePanel::InitPanel();
  // The lists are built here, while OnOpen just sorts and refreshes them.
  generateList();
  const auto explain = [](const Ref<Label>& count, ItemType currency) {
    const Ref<Object> counter = count ? count->object()->parent() : nullptr;
    UITipHelper::Instance()->SetItemTip(UITipHelper::TipType::Source, counter, static_cast<int>(currency));
  };
  explain(m_LBCOCCoin, ItemType::CocMoney);
  explain(m_LBCollectionCoin, ItemType::CollectionCoin);
}

void ThingFactoryUI::generateList()
{
  for (const auto& toggle : xxVTS) toggle->object()->SetActive(false);
  // The map orders its keys as text, so the number in front of a key decides the place of its tab.
  std::map<std::string, Rows> groups;
  for (const auto* row : ConfigManager::FindAll<Module_item_storeConfig>(IsOffered))
    groups[row->weight].push_back(row);
  for (const auto& [key, rows] : groups) {
    // The window has a fixed set of toggles. With five of them, a sixth group gets no tab.
    if (vToggles.size() < xxVTS.size()) AddTab(key, rows);
  }
  selectToggle(0);
}

void ThingFactoryUI::AddTab(const std::string& key, Rows rows)
{
  // Taken before the push, so it is the position that both the toggle and its content will have.
  const size_t index = vToggles.size();
  const auto& toggle = xxVTS[index];
  toggle->Set(static_cast<int>(index), {this, &ThingFactoryUI::onToggleChanged}, GetWithoutNumber(key), key);
  vToggles.push_back(toggle);

  const std::string none = WithoutSmallTab();
  // One row with a small tab is enough to split the whole tab. Rows without one then form a group
  // of their own under this constant.
  const bool hasSmallTabs =
      std::any_of(rows.begin(), rows.end(), [&](const auto* row) { return row->weight_secondary != none; });
  const Ref<Object>& pattern = hasSmallTabs ? tabSec : tab;
  const Ref<Object> content = pattern->Clone(pattern->parent());
  content->name = key;
  tabContents.push_back(content);
  content->SetActive(true);
  if (hasSmallTabs) {
    // Small lists go through tabOneToggle as well, so their icons are wired and their grids are
    // sorted like the others.
    content->Get<SecondaryTab>()->Init(
        rows, [this](const Rows& group, const Ref<Object>& grid) { tabOneToggle(group, grid); });
  } else {
    tabOneToggle(rows, content->Find("Grid"));
  }
}

void ThingFactoryUI::tabOneToggle(const Rows& rows, const Ref<Object>& grid)
{
  for (const auto* row : rows) {
    const auto cell = item->Clone(grid)->Get<FactoryThingItem>();
    cell->Set(row);
    // A thing without a draggable icon is still listed, but it reacts to neither drag nor tap
    // here.
    if (const auto icon = cell->Draggable()) Wire(icon);
  }
  const auto layout = grid->Get<GridLayout>();
  layout->sort = GridLayout::Sort::Custom;
  layout->compare = {this, &ThingFactoryUI::SortList};
  // Kept for SortLists, which has to reach the grids of hidden tabs and small tabs too.
  grids_.push_back(layout);
}

// Things that aren't locked come first, then those with a lower level, then those in stock.
int ThingFactoryUI::SortList(Object* a, Object* b) const
{
  const auto one = a->Get<FactoryThingItem>(), other = b->Get<FactoryThingItem>();
  if (!one || !other) return 0;
  if (one->isLock() != other->isLock()) return one->isLock() ? 1 : -1;
  // A negative result puts the first one ahead. Levels 3 and 8 give -5, so level 3 comes first.
  if (one->lockLv() != other->lockLv()) return one->lockLv() - other->lockLv();
  // Only having some counts, not how many. If the first is in stock and the other isn't, this
  // gives 0 - 1 = -1.
  return (other->curItemCount() > 0) - (one->curItemCount() > 0);
}

void ThingFactoryUI::SortLists()
{
  for (const auto& grid : grids_) grid->Reposition();
}

void ThingFactoryUI::selectToggle(int index)
{
  // Also covers a shop without tabs, where even 0 is out of range.
  if (index >= 0 && index < static_cast<int>(vToggles.size())) vToggles[index]->Tgl->SetValue(true);
}

void ThingFactoryUI::onToggleChanged()
{
  // The toggle that is switched off may report too. Only the one that is now on changes the tabs.
  if (!Toggle::current || !Toggle::current->value()) return;
  for (size_t i = 0; i < vToggles.size(); i++) {
    const bool isChosen = vToggles[i]->Tgl == Toggle::current;
    if (isChosen) selectToggleIndex = static_cast<int>(i);
    vToggles[i]->Bg->spriteName = isChosen ? "fs_tab_checked" : "fs_tab_unchecked";
    // AddTab adds a toggle before its content, so the two vectors can differ in length for a
    // moment.
    if (i < tabContents.size()) tabContents[i]->SetActive(isChosen);
  }
}

void ThingFactoryUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  const auto* user = UserDataManager::Automatic();
  m_LBCOCCoin->SetText(std::to_string(user->cocMoney));
  m_LBCollectionCoin->SetText(std::to_string(user->collectionCoin()));
  // Levels and stock may have changed since the lists were last sorted.
  SortLists();
  RefreshAllToggles();
}

void ThingFactoryUI::OnEnable()
{
  // The window can be enabled many times, and AddOnce keeps it from listening twice.
  UserDataManager::Automatic()->OnCurrencyChangedCallback.AddOnce(
      {this, &ThingFactoryUI::__OnCurrencyChanged});
}

void ThingFactoryUI::OnDisable()
{
  // Removed from the data of both modes, because the listener was added to whichever one Automatic
  // gave at that time.
  for (const GameMode mode : {GameMode::Self, GameMode::Other})
    UserDataManager::Same(mode)->OnCurrencyChangedCallback -= {this, &ThingFactoryUI::__OnCurrencyChanged};
}

void ThingFactoryUI::__OnCurrencyChanged(const UserCurrencyChangedData& change)
{
  const auto& label = change.type == static_cast<int>(ItemType::CollectionCoin) ? m_LBCollectionCoin
                      : change.type == static_cast<int>(ItemType::CocMoney)     ? m_LBCOCCoin
                                                                                : Ref<Label>();
  // Other currencies have no label here, but the things below are refreshed for them as well.
  if (label) label->SetText(std::to_string(change.newCount));
  // A price that the player couldn't pay before is no longer red.
  for (const auto& thing : object()->GetInChildren<FactoryThingItem>(false)) thing->Refresh();
}

void ThingFactoryUI::RefreshAllToggles()
{
  for (const auto& toggle : vToggles) toggle->UpdateHint();
}

void ThingFactoryUI::RefreshCurrentToggle()
{
  // Before a tab has been chosen the index may fit none, but the main screen is told in either
  // case.
  if (selectToggleIndex >= 0 && selectToggleIndex < static_cast<int>(vToggles.size()))
    vToggles[selectToggleIndex]->UpdateHint();
  UIModule::Instance()->CallInterface(WindowName::GameMainUI, "RefreshHint");
}

void ThingFactoryUI::Locating(int itemID)
{
  const auto* row = ConfigManager::Find(&Module_item_storeConfig::itemDefId, itemID);
  if (!row) return;
  for (size_t i = 0; i < vToggles.size(); i++) {
    if (vToggles[i]->weight != row->weight) continue;
    selectToggle(static_cast<int>(i));
    Ref<Object> list = tabContents[i];
    if (const auto small = list->Get<SecondaryTab>()) {
      // The small tab has to be chosen first, as List returns the list of the chosen one.
      small->Locating(row->weight_secondary);
      list = small->List();
    }
    return ScrollTo(list, itemID);
  }
}

Ref<Object> ThingFactoryUI::TabTo(int itemID) const
{
  const auto* row = ConfigManager::Find(&Module_item_storeConfig::itemDefId, itemID);
  // A missing row gives the same end as a missing tab, so one test below covers both.
  const auto tab = row ? std::ranges::find(vToggles, row->weight, &VerticalToggle::weight) : vToggles.end();
  if (tab == vToggles.end()) return {};
  const Ref<Object>& list = tabContents[static_cast<size_t>(tab - vToggles.begin())];
  // Gives the next tap towards the thing: the large tab while it is closed, then the small one,
  // and none once the list is open.
  if (!list->activeSelf()) return (*tab)->object();
  const auto small = list->Get<SecondaryTab>();
  return small ? small->TabTo(row->weight_secondary) : nullptr;
}

void ThingFactoryUI::ScrollTo(const Ref<Object>& list, int itemDefId)
{
  const auto view = list ? list->Get<ScrollView>() : Ref<ScrollView>();
  const auto grid = list ? list->Find("Grid") : Ref<Object>();
  if (!view || !grid) return;
  const auto layout = grid->Get<GridLayout>();
  const auto cells = layout->GetChildList();
  const std::string name = std::to_string(itemDefId);
  const auto found =
      std::find_if(cells.begin(), cells.end(), [&](const auto& cell) { return cell->name == name; });
  // The move below is relative, so the list must start from its top.
  view->ResetPosition();
  if (found == cells.end()) return;
  // The fourth cell has position 3, so with a cell height of 120 the list moves by 360.
  view->MoveRelative({0, static_cast<float>(found - cells.begin()) * layout->cellHeight, 0});
  // Near the end of the list the move can go too far, so the view is pulled back inside its bounds
  // one frame later.
  Defer::Frames(1, {view.get(), [view] { view->RestrictWithinBounds(true); }});
  const auto icon = (*found)->Find("Icon");
  // Reads the wish and clears it in one step, so one request enlarges one icon. It is cleared even
  // when the cell has no icon.
  if (!std::exchange(JumpCenter::Instance()->scaleThingFactoryIcon, false) || !icon) return;
  // Show it larger for a moment, so that the player notices it.
  using Kind = ValueTween::Kind;
  ValueTween::Write(*icon, Kind::Scale, {1.3f, 1.3f, 1.3f, 0});
  // Starts from the 1.3 that was just written and shrinks to the normal size.
  ValueTween::Begin(*icon, Kind::Scale, 1, {1, 1, 1, 0});
}

// Dragging a thing out of the shop

void ThingFactoryUI::Wire(const Ref<GameDragDropItem>& icon)
{
  // Set on the icon in the list. GameDragDropItem::OnClone passes the drag hooks on to the copy
  // that is really dragged.
  icon->OnDragStartCallback = {this, &ThingFactoryUI::MayDrag};
  icon->OnDragOut = {this, &ThingFactoryUI::onDragOut};
  icon->OnDropRelease = {this, &ThingFactoryUI::OnDrop};
  EventListener::Get(*icon->object())->onClick = {this, &ThingFactoryUI::OnTap};
}

bool ThingFactoryUI::MayDrag(const PutItemPtr& put) const
{
  if (!put) return false;
  const int code = ConstructionManager::Instance()->CanDragAndDrop(put->itemDefId());
  // Tells the player the reason at once, so callers needn't give one after a refusal.
  if (code != 0) Tell::Message(ConstructionCanntDragCode::GetText(code));
  return code == 0;
}

// Opens the collection when the thing is locked by it.
void ThingFactoryUI::ShowCollection(const PutItemPtr& put) const
{
  // MayDrag returns just yes or no, so the code is asked for again to find out whether the
  // collection is the cause.
  const int code = put ? ConstructionManager::Instance()->CanDragAndDrop(put->itemDefId()) : 0;
  if (code != ConstructionCanntDragCode::NotCollected || !UIModule::Exists(WindowName::CollectorPanel))
    return;
  UIModule::Instance()->GetWindow(WindowName::CollectorPanel)->Open({Value(), put->itemDefId()});
}

void ThingFactoryUI::onDragOut(GameDragDropItem* icon, const PutItemPtr& put)
{
  // A thing that still waits from an earlier offer is dropped before the new one takes over the
  // map.
  UnpaidThing::Forget();
  // Set while the icon leaves the list, so that the cells are known when Update next moves it.
  icon->PushOperationalGrids(ShopFloorFor(*put));
  if (IsPaint(*put)) onDecorateStart(icon, put);
  icon->object()->Send("OnStart", icon->GuideTrigger);
  UIModule::Instance()->CloseWindow(WindowName::ThingFactoryUI);
}

void ThingFactoryUI::onDecorateStart(GameDragDropItem*, const PutItemPtr& piece)
{
  DecorationRun::Instance()->Begin(piece);
}

void ThingFactoryUI::OnDrop(GameDragDropItem* icon, Object* surface, const PutItemPtr& put)
{
  // Comes before the first return, so that every way out of a drop leaves it on.
  Input::multiTouch = true;
  if (!put) return;
  if (!surface || !icon->grid2Drop || UnpaidThing::IsTownCovered()) {
    // The run was begun in onDragOut, so a drop without a valid place has to end it.
    if (IsPaint(*put)) DecorationRun::Instance()->Cancel();
    return;
  }
  const Grid cell = *icon->grid2Drop;
  if (!IsPaint(*put)) {
    // Four cases follow. If it fits, and the finger is near it over the map, it is put down. If it
    // fits but the finger is far away or over a button, it is offered. If it doesn't fit, it is
    // left with the reason when released over the map, and goes to PutDown when released over a
    // button.
    const bool fits = ConstructionManager::Instance()->CanPut(put->itemDefId(), cell, put->orient(), {}) == 0;
    constexpr bool wasDragged = true;
    // Over a button the player can't see well where it stands.
    if (fits && (icon->IsFarFromFinger() || !IsMap(surface)))
      return UnpaidThing::Offer(put, cell, &ThingFactoryUI::Drop, wasDragged);
    if (fits || !IsMap(surface)) return UnpaidThing::PutDown(put, cell, &ThingFactoryUI::Drop);
    // It stays there, with the reason over it.
    MapCtrller::I->SetPredictablePad({});
    return UnpaidThing::Leave(put, cell, &ThingFactoryUI::Drop);
  }
  DecorationRun::Instance()->Release(cell);
}

bool ThingFactoryUI::Drop(const PutItemPtr& put, const Grid& cell)
{
  const int defId = put->itemDefId();
  // Keeps its own copy of the id, so it needs nothing from put when it is called.
  const auto done = [defId](const Ref<Object>&) {
    if (UIDragDropRoot::root) UIDragDropRoot::root->Send("OnClick");
    Messenger::Broadcast(GuideEvent::ThingCreate, {defId});
  };
  // On failure nothing is announced here and the shop stays closed. The caller learns of it from
  // the false.
  if (!UtilityItemManager::Instance()->DropThing(nullptr, put, done, cell)) return false;
  // Players often place several of these, so open the shop again until the limit is reached. After a tree it
  // always opens.
  const auto* row = ConfigManager::Find(&Module_item_storeConfig::itemDefId, defId);
  const ThingType type = put->type();
  // The store row may be missing. Then the type and the id alone decide.
  const bool isOfMany = (row && row->weight_secondary == "2_fs_button_class_planter") ||
                        type == ThingType::Manufacturing || defId == NormalFiledDefID;
  // Asked after the drop has succeeded, to find out whether another one is still allowed.
  const bool canPlaceMore = ConstructionManager::Instance()->CanDragAndDrop(defId) == 0;
  if (type == ThingType::Trees || (isOfMany && canPlaceMore)) Reopen();
  return true;
}

void ThingFactoryUI::Reopen()
{
  UIModule::Instance()->GetWindow(WindowName::ThingFactoryUI)->Open();
}

void ThingFactoryUI::ShowTownBeside(const Bounds& area)
{
  constexpr float width = 540, buttons = 130;  // of the window with its tabs, and of the main screen
  // The margin of the screen is added to the window: with a margin of 40 the covered width is 580.
  if (Focus::I) Focus::I->ShowBeside({width + Screen::uiMargin(), buttons}, {area});
}

// A tapped thing gets a free place by itself and waits there until the player says yes.
void ThingFactoryUI::OnTap(Object* icon)
{
  const auto dragged = icon->Get<GameDragDropItem>();
  if (!dragged || !MapCtrller::I) return;
  // MayDrag also refuses an icon without an item, so the lines below can use the item. It has told
  // the reason already, and ShowCollection adds the window if the collection is the cause.
  if (!MayDrag(dragged->Item)) return ShowCollection(dragged->Item);
  // Paint has no cell of its own that could be searched for, so a tap can only explain how to use
  // it.
  if (IsPaint(*dragged->Item)) return Tell::Message("place_hint_dragToShop");
  // A copy is offered, so the building record doesn't end up on the icon that stays in the shop.
  const auto put = std::dynamic_pointer_cast<PutItem>(dragged->Item->Clone({}));
  GameDragDropItem::GiveBuilding(*put);
  // The place that continues a row comes first. Any other free place is searched for only if there
  // is none.
  auto cell = ThingRow::NextPlace(*put);
  if (!cell) cell = UtilityItemManager::FindPlace(*put);
  if (cell) return UnpaidThing::Offer(put, *cell, &ThingFactoryUI::Drop);
  // Reached when both searches have failed, so the player hears why there is no place.
  Tell::Message(ConstructionManager::WhyNowhere(put->itemDefId()));
}
