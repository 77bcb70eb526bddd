#include "shop/FlowerStandSellUI.h"

#include <algorithm>
#include <unordered_set>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/StoreType.h"
#include "config/data/buildings.h"
#include "core/grid/CommonItemID.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/GuideAnswers.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

// The lists of the window and their tabs. FlowerStandChoice.cpp handles what the player chooses in them.

REFLECT_RECORD(FlowerStandSellUI::SelectPackageInfo, texFront, texBack)
REFLECT_RECORD(FlowerStandSellUI::SelectGiftInfo, tex, btn)
REFLECT(FlowerStandSellUI, SelectDepotItemUI, m_GOSelItemRoot, m_SelFlowerPos, m_SelGoodsPos,
        m_SelFlowerScale, m_SelGoodsScale, m_TexSelectedItem, m_MoreFlowers, m_SelectedPackage,
        m_ListSelectedGift, m_GOItemsRoot, m_GOSubTabsRoot, m_GOSubItemsRoot, m_GOSubDecroItemsRoot,
        m_LBItemsTitle, m_LBSubItemsTitle, m_LBSubDecroItemsTitle, m_LBSubStorageEmpty, m_SubGridTabs,
        m_SubGridItems, m_SubGridDecroItems, m_SubGridTabsTemplate, m_SubGridItemsTemplate,
        m_SubGridDecroItemsTemplate, m_SubSVItems, m_SubSVDecroItems, m_SelectCountUI, m_SpriteSelectForCount,
        m_LBSelectCount, m_LBSaleTip, m_LBMoney, m_LBSaleTime, m_GOToggleSale, m_GOMoneyRoot,
        m_GOSaleTimeRoot, m_ToggleSale, m_BtnOnShelf, m_BtnColorOnShelf)

using KelEngine::UI::UIModule;

namespace {

// Numbers of the groups in the lists. The first two are the main tabs of the window, the others are below
// them.
constexpr int flowerSide = 28221, goodsSide = 28224;
constexpr int flowers = CommonItemID::FlowerWarehouse, goods = CommonItemID::ProductWarehouse;
constexpr int wrappings = 28222, gifts = 28223;

struct TabLook {
  int warehouseId;
  const char *picture, *name;
};
constexpr TabLook looks[] = {{flowerSide, "flowershop_ted_icon_1", ""},
                             {goodsSide, "flowershop_ted_icon_2", ""},
                             {flowers, "shop_tag_flower", "SellFlower_Tab_Flower"},
                             {goods, "flowershop_ted_icon_2", "SellFlower_Tab_Goods"},
                             {wrappings, "shop_tag_packing", "SellFlower_Tab_Package"},
                             {gifts, "shop_tag_gift", "SellFlower_Tab_Gift"}};

TabLook LookOf(const DepotInfo& depot)
{
  for (const TabLook& look : looks) {
    if (look.warehouseId == depot.depotConfig->warehouseId) return look;
  }
  return {-1, "", ""};
}

int PriceOnStand(int itemDefId)
{
  const auto* sale = ConfigManager::Find(&Vd_item_flowersellConfig::goodsId, itemDefId);
  return sale ? sale->price : 0;
}

void Write(const Ref<Label>& label, const char* textId)
{
  if (label) label->SetText(TextOf(textId));
}

}  // namespace

void FlowerStandSellUI::Open(const std::shared_ptr<OpenParam>& param)
{
  UIModule::Instance()
      ->GetWindow(WindowName::FlowerStandSell)
      ->Open({std::static_pointer_cast<SelectDepotItemUI::OpenParam>(param)});
}

void FlowerStandSellUI::OnOpen(const Args& args)
{
  m_GridId.clear();
  m_FlowerStandDefId = -1;
  m_OnShelfCallback = {};
  const auto param =
      std::dynamic_pointer_cast<OpenParam>(Arg<std::shared_ptr<SelectDepotItemUI::OpenParam>>(args, 0));
  if (param) {
    m_GridId = param->gridId;
    m_FlowerStandDefId = param->flowerStandDefId;
    m_OnShelfCallback = param->onShelfCallback;
    if (param->listItems.empty()) param->listItems = DefaultList();
    param->listItems.insert(param->listItems.begin(),
                            std::make_shared<ItemInfo>(m_DefaultPackageDefId, nullptr));
    param->onlySpecifyItemList = true;
  }
  SelectDepotItemUI::OnOpen(args);
  Write(m_LBItemsTitle, "SellFlower_Tab_Goods");
  Write(m_LBSubItemsTitle, "SellFlower_Tab_Flower");
  Write(m_LBSubDecroItemsTitle, "SellFlower_Tab_Package");
  Write(m_LBSaleTip, "flowershop_txt_sell");
  m_SpriteSelectForCount->spriteName.clear();
  if (!param) return;
  Choose(param->lastItemDefId, param->lastPackageDefId);
}

// Chooses goods, so that the player only has to put them on the stand: the flower of which the player has
// most, or again what it sold last, unless the stand gets more than twice as full with the other flower. It
// never chooses the last flower of a kind, which is needed as seed. It chooses other goods only if the stand
// sold them last and there are no flowers, as the player may need them for building. In June's first lesson
// the player learns to choose without help.
void FlowerStandSellUI::Choose(int last, int wrapping)
{
  if (!GuideAnswers::IsFlowerSellRelatedGuideFinished()) return;
  const auto isFlower = [this](const ItemInfoPtr& item) { return WarehouseOf(item->itemDefId) == flowers; };
  ItemInfoPtr best, same;
  for (const ItemInfoPtr& item : m_ListItems) {
    if (item->itemCount() < 2) continue;
    if (item->itemDefId == last) same = item;
    if (isFlower(item) && (!best || item->itemCount() > best->itemCount())) best = item;
  }
  const auto* stand = ConfigManager::Find(&Vd_building_flowershelfConfig::itemDefId, m_FlowerStandDefId);
  const int room = stand ? stand->count : 0;
  if (same && (!best || (isFlower(same) && std::min(best->itemCount(), room) <= 2 * same->itemCount())))
    best = same;
  if (!best) return;
  _OnItemSelected({}, best, -1);
  // If there isn't enough of the wrapping, fewer flowers would be sold.
  if (isFlower(best) && ItemProxy::Automatic()->GetItemCount(wrapping) >= m_SelectCountUI->currentSelect())
    __OnPackageItemClicked({}, wrapping, -1);
  _ActiveDepotTab(isFlower(best) ? flowerSide : goodsSide, true);
  Ui::ShowsNew(*m_BtnOnShelf->object());
}

// All wrappings, owned or not, and the goods that the player can sell.
SelectDepotItemUI::Items FlowerStandSellUI::DefaultList()
{
  std::unordered_set<int> offered, sold;
  for (const auto* row : ConfigManager::FindAll<Module_item_storeConfig>()) {
    if (row->storeType == StoreType::Others) offered.insert(row->itemDefId);
  }
  for (const auto* row : ConfigManager::FindAll<Vd_item_flowersellConfig>()) sold.insert(row->goodsId);
  auto* const items = ItemProxy::Automatic();
  const int level = UserDataManager::Automatic()->UserLevel();
  Items list = items->FindAll([&](const Module_item_defConfig& item) {
    const int id = item.itemDefId;
    if (offered.contains(id)) return ID::ItemSubType(id) != CommonItemID::GoodsGift_SubType;
    return sold.contains(id) && level >= item.unlockLv && items->GetItemCount(id) > 0 &&
           FeatureAnswers::IsCollected(id);
  });
  for (const int group : {flowerSide, goodsSide})
    list.push_back(std::make_shared<ItemInfo>(group, &GroupOf(group).definition));
  return list;
}

// Groups

FlowerStandSellUI::Group& FlowerStandSellUI::GroupOf(int warehouseId)
{
  Group& group = m_DicExDepot[warehouseId];
  if (!group.depot) {
    group.row.warehouseId = group.definition.warehouseId = warehouseId;
    group.depot = std::make_shared<DepotInfo>(&group.row);
  }
  return group;
}

DepotInfoPtr FlowerStandSellUI::_GetDepotInfo(int itemDefId)
{
  if (itemDefId == flowerSide || itemDefId == goodsSide) return GroupOf(itemDefId).depot;
  if (itemDefId == m_DefaultPackageDefId) return GroupOf(wrappings).depot;
  const auto* row = ConfigManager::Find(&Module_item_storeConfig::itemDefId, itemDefId);
  if (!row || row->storeType != StoreType::Others) return SelectDepotItemUI::_GetDepotInfo(itemDefId);
  const int subtype = ID::ItemSubType(itemDefId);
  return GroupOf(subtype == CommonItemID::GoodsPackage_SubType ? wrappings
                 : subtype == CommonItemID::GoodsGift_SubType  ? gifts
                                                               : -1)
      .depot;
}

int FlowerStandSellUI::WarehouseOf(int itemDefId)
{
  const DepotInfoPtr depot = _GetDepotInfo(itemDefId);
  return depot && depot->depotConfig ? depot->depotConfig->warehouseId : -1;
}

bool FlowerStandSellUI::IsWrapping(int itemDefId)
{
  return itemDefId == m_DefaultPackageDefId ||
         ID::ItemSubType(itemDefId) == CommonItemID::GoodsPackage_SubType;
}

// Tabs

void FlowerStandSellUI::_RefreshDepotTabs(Depots& listDepots)
{
  const auto among = [&](const std::vector<int>& wanted) {
    Depots found;
    for (const int warehouse : wanted) {
      const auto is = [&](const DepotInfoPtr& depot) { return depot->depotConfig->warehouseId == warehouse; };
      std::copy_if(listDepots.begin(), listDepots.end(), std::back_inserter(found), is);
    }
    return found;
  };
  Depots sides = among({flowerSide, goodsSide});
  const Depots lists = among({flowers, goods, wrappings, gifts});
  _RefreshGridTabs(sides, m_GridTabs, m_GridTabsTemplate);
  _RefreshGridTabs(lists, m_SubGridTabs, m_SubGridTabsTemplate);
  sides.insert(sides.end(), lists.begin(), lists.end());
  listDepots = std::move(sides);
}

std::string FlowerStandSellUI::_GetDepotTabSpriteName(const DepotInfoPtr& depot)
{
  return LookOf(*depot).picture;
}

std::string FlowerStandSellUI::_GetDepotTabName(const DepotInfoPtr& depot)
{
  const std::string name = LookOf(*depot).name;
  return name.empty() ? "" : TextOf(name);
}

void FlowerStandSellUI::ShowAreas(bool showsGoods, bool subTabs, bool showsFlowers, bool showsWrappings)
{
  Show(m_GOItemsRoot, showsGoods);
  Show(m_GOSubTabsRoot, subTabs);
  Show(m_GOSubItemsRoot, showsFlowers);
  Show(m_GOSubDecroItemsRoot, showsWrappings);
}

void FlowerStandSellUI::_OnDepotTabClicked(const DepotInfoPtr& depot)
{
  for (const auto& label : {m_LBStorageEmpty, m_LBSubStorageEmpty}) {
    if (label) label->SetText("");
  }
  switch (const int warehouse = depot->depotConfig->warehouseId) {
    case goods:
      ShowAreas(true, false, false, false);
      _ActiveDepotTab(goodsSide, false);
      SelectDepotItemUI::_OnDepotTabClicked(depot);
      return _LocatTo(m_SelectedGoods.itemDefId, false);
    case flowers:
    case wrappings:
    case gifts:
      ShowAreas(false, true, true, false);
      _ActiveDepotTab(flowerSide, false);
      return ShowFlowerSide(warehouse, true);
    case flowerSide:
      ShowAreas(false, false, false, false);
      ShowFlowerSide(flowers, false);
      return ShowFlowerSide(wrappings, false);
    case goodsSide:
      ShowAreas(true, false, false, false);
      _RefreshItems(_GetDepotItems(_GetDepotByWarehouseId(goods)), m_SVItems, m_GridItems,
                    m_GridItemsTemplate, m_LBStorageEmpty, true);
      return _LocatTo(m_SelectedGoods.itemDefId, false);
    default:
      return;
  }
}

void FlowerStandSellUI::ShowFlowerSide(int warehouseId, bool hidesOther)
{
  const DepotInfoPtr depot = _GetDepotByWarehouseId(warehouseId);
  const auto isOfGroup = [&](const ItemInfoPtr& item) {
    if (warehouseId == flowers) return item->itemDef && item->itemDef->warehouseId == flowers;
    return warehouseId == wrappings ? IsWrapping(item->itemDefId)
                                    : ID::ItemSubType(item->itemDefId) == CommonItemID::GoodsGift_SubType;
  };
  const Items items = _GetDepotItems(depot, isOfGroup);
  if (warehouseId == flowers) {
    if (hidesOther) Show(m_GOSubDecroItemsRoot, false);
    Show(m_GOSubItemsRoot, true);
    _RefreshItems(items, m_SubSVItems, m_SubGridItems, m_SubGridItemsTemplate, m_LBSubStorageEmpty, true);
    return _LocatTo(m_SelectedGoods.itemDefId, false);
  }
  if (hidesOther) Show(m_GOSubItemsRoot, false);
  Show(m_GOSubDecroItemsRoot, true);
  _RefreshItems(items, m_SubSVDecroItems, m_SubGridDecroItems, m_SubGridDecroItemsTemplate, {},
                !std::exchange(m_HasShowPackageSubView, true));
}

void FlowerStandSellUI::ShowWrappings()
{
  ShowFlowerSide(wrappings, false);
}

// Cells

std::pair<Ref<GridLayout>, Ref<ScrollView>> FlowerStandSellUI::_GetItemsGridAndSV(int itemDefId)
{
  switch (WarehouseOf(itemDefId)) {
    case wrappings:
    case gifts:
      return {m_SubGridDecroItems, m_SubSVDecroItems};
    case goods:
      return {m_GridItems, m_SVItems};
    case flowers:
      return {m_SubGridItems, m_SubSVItems};
    default:
      return {};
  }
}

void FlowerStandSellUI::_OnUpdateItem(const Ref<Object>& cell, const ItemInfoPtr& item, int index)
{
  if (!cell) return;
  SelectDepotItemUI::_OnUpdateItem(cell, item, index);
  const int itemDefId = item ? item->itemDefId : m_DefaultPackageDefId;
  cellOrder_[cell.get()] = {-PriceOnStand(itemDefId), itemDefId};
  const bool isBought =
      IsWrapping(itemDefId) || ID::ItemSubType(itemDefId) == CommonItemID::GoodsGift_SubType;
  if (isBought) ShowWrapping(cell, item, itemDefId, index);
  Mark(cell, itemDefId);
}

// A wrapping that the player doesn't have is pale and can be bought.
void FlowerStandSellUI::ShowWrapping(const Ref<Object>& cell, const ItemInfoPtr& item, int itemDefId,
                                     int index)
{
  const bool isDefault = itemDefId == m_DefaultPackageDefId;
  const int count = isDefault ? 0 : ItemProxy::Automatic()->GetItemCount(itemDefId);
  const bool isUsable = isDefault || count > 0;
  const Ref<Object> picture = Utility::FindGameObject(cell, "item");
  const Ref<Object> buy = Utility::FindGameObject(cell, "buy_info");
  const auto icon = Utility::FindGameObject(picture, "item_icon");
  // The plain paper has no number and no button, so it is centred.
  if (icon) picture->localPosition = isDefault ? -icon->localPosition : Vec3();
  if (isDefault) {
    GameObjectExtends::RefreshItemSprite(picture, "idefault_wrapping", "item_icon");
    Utility::SetText(picture, "item_count", "");
  } else {
    GameObjectExtends::RefreshItemIconUI(picture, itemDefId, count);
    if (!isUsable) Utility::SetText(picture, "item_count", " ");
  }
  for (const char* name : {"unactive", "item_icon"}) {
    if (const auto sprite = Utility::FindComponent<Sprite>(cell, name)) sprite->color.a = isUsable ? 1 : 0.5f;
  }
  if (const auto toggle = cell->Get<Toggle>()) {
    if (!isUsable) toggle->SetValue(false);
    toggle->SetEnabled(isUsable);
    toggle->canBeNone = !isDefault;
  }
  Show(buy, !isDefault);
  if (isDefault || !buy) return;
  const auto* row = ConfigManager::Find(&Module_item_storeConfig::itemDefId, itemDefId);
  const bool isLocked = row && UserDataManager::Instance()->UserLevel() < row->level;
  Utility::SetText(buy, "Text",
                   isLocked ? TextOf("unlock_Level", {row->level}) : TextOf("common_button_buy"));
  GameObjectExtends::SetUsable(buy, isLocked ? TextOf("extensions_unlockLevel", {row->level}) : "");
  const Delegate<void(bool)> bought(this, [=, this](bool isDone) {
    if (!isDone) return;
    if (cell) _OnUpdateItem(cell, item, index);
    // Now more flowers can be wrapped.
    if (itemDefId == m_SelectedPackage.selItem.itemDefId) __UpdateSelectCountUI();
  });
  EventListener::Get(*buy)->onClick =
      Delegate<void(Object*)>(this, [=, this](Object*) { __ShowBuyUI(itemDefId, index, bought); });
}

void FlowerStandSellUI::Mark(const Ref<Object>& cell, int itemDefId)
{
  const auto toggle = cell->Get<Toggle>();
  if (!toggle || !toggle->enabled()) return;
  const int wrapping = m_SelectedPackage.selItem.itemDefId;
  const bool isChosen = itemDefId == m_SelectedGoods.itemDefId || itemDefId == wrapping;
  const bool isPlain = itemDefId == m_DefaultPackageDefId && wrapping == -1 &&
                       WarehouseOf(m_SelectedGoods.itemDefId) == flowers;
  const bool canBeNone = std::exchange(toggle->canBeNone, true);
  toggle->SetValue(isChosen || isPlain);
  toggle->canBeNone = canBeNone;
}

void FlowerStandSellUI::Locating(int itemID)
{
  const int warehouse = WarehouseOf(itemID);
  if (warehouse == -1) return;
  const bool isFlowerSide = warehouse == wrappings || warehouse == gifts || warehouse == flowers;
  _ActiveDepotTab(isFlowerSide ? flowerSide : goodsSide, true);
  _LocatTo(itemID, true);
}
