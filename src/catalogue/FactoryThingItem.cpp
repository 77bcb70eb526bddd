/*
 * Shows one row of the build shop as an item that can be dragged onto the map. Set binds the row
 * once and prepares the dragged piece; Refresh then reads the item again and lets updateView
 * choose between the locked views and the normal one. The locked views share lockView, which hides
 * numbers, price and arrow. The normal view works out how many are built, how many are allowed and
 * whether to show stock or price.
 */
#include "catalogue/FactoryThingItem.h"

#include "catalogue/GameDragDropItem.h"
#include "catalogue/HintManager.h"
#include "catalogue/ThingFactoryUI.h"
#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/buildings.h"
#include "core/grid/CommonItemID.h"
#include "engine/tools/UILabelX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityData.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/Module_item_storeConfigX.h"
#include "items/town/BuildingProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "render/SpriteX.h"

REFLECT(FactoryThingItem, Component, ItemName, ItemDesc, ItemCount, Kinds, Stock, Max, AffordNum, Icon,
        DragArrow, Lock, Hint, AffordIcon)

namespace {

// An own limit with this value means there is no limit, so no count or maximum is shown for it.
constexpr int unlimited = 9999;

}  // namespace

void FactoryThingItem::Set(const Module_item_storeConfig* row)
{
  storeCfg = row;
  item = ItemProxy::Automatic()->GetItemInfo(row->itemDefId);
  object()->name = std::to_string(row->itemDefId);
  // For an unknown item the object isn't activated here, and Refresh also does nothing because
  // `item` is empty.
  if (!item) return;
  // The icon keeps this piece for dragging. Refresh later replaces only the item info inside it,
  // so the piece itself stays the same.
  const auto put = std::make_shared<PutItem>();
  put->itemInfo = item;
  if (const auto icon = Draggable()) {
    icon->Item = put;
    icon->FocusOnFlowerShop = put->subtype() == CommonItemID::FlowerStand_SubType;
  }
  ItemName->SetText(ID::ItemName(row->itemDefId));
  Icon->spriteName = ID::IIcon(row->itemDefId);
  object()->SetActive(true);
}

Ref<GameDragDropItem> FactoryThingItem::Draggable() const
{
  return Icon->object()->Get<GameDragDropItem>();
}

// A collection item is missing while none is in stock and it hasn't been collected. One stored
// piece is enough to unlock it.
bool FactoryThingItem::isMissing() const
{
  return item && item->itemDef->isCollection && ThingFactoryUI::InStock(storeCfg->itemDefId) < 1 &&
         !FeatureAnswers::IsCollected(storeCfg->itemDefId);
}

bool FactoryThingItem::isLock() const
{
  return UserDataManager::Automatic()->UserLevel() < storeCfg->level || isMissing();
}

int FactoryThingItem::maxItemCount() const
{
  return ItemProxy::Automatic()->GetRealTimeOwnLimit(storeCfg->itemDefId);
}

int FactoryThingItem::Built() const
{
  // Without a limit the item's own count is used. With one, the buildings are counted by subtype,
  // since different kinds share the limit.
  if (maxItemCount() == unlimited) return curItemCount();
  const auto built = BuildingProxy::Automatic()->GetBuildingListWithFilterItemSubType(storeCfg->itemDefId);
  return static_cast<int>(built.size());
}

// Called each time it is shown, as numbers and levels may have changed, and when the player's money changes.
void FactoryThingItem::Refresh()
{
  if (!storeCfg || !item) return;
  // Read it again: the player may be in another town now.
  item = ItemProxy::Automatic()->GetItemInfo(storeCfg->itemDefId);
  if (const auto icon = Draggable()) {
    icon->Item->itemInfo = item;
    const bool isNews = HintManager::Instance()->IsItemHint(*storeCfg);
    Hint->SetEnabled(isNews);
    // Cleared first, so that an item which is no longer news doesn't keep the callback from an
    // earlier Refresh.
    icon->OnPressCallback = {};
    if (isNews) icon->OnPressCallback = {this, &FactoryThingItem::RefreshHint};
  }
  updateView();
}

void FactoryThingItem::RefreshHint(bool isPressed, const std::shared_ptr<PutItem>&)
{
  if (!isPressed) return;
  // Only the first press matters: the callback removes itself, and later presses do nothing until
  // Refresh sets it again.
  Draggable()->OnPressCallback = {};
  KelEngine::UI::UIModule::Instance()->CallInterface(WindowName::ThingFactoryUI, "RefreshCurrentToggle");
}

void FactoryThingItem::updateView()
{
  // The order decides which reason is shown. An item that needs a higher level and is also missing
  // from the collection shows the level.
  if (UserDataManager::Automatic()->UserLevel() < storeCfg->level)
    return lockView(TextOf("extensions_unlockLevel", {storeCfg->level}), true);
  if (isMissing()) return collectView();
  // An event item stays locked until the player has at least one.
  const bool isWonOnly = Module_item_storeConfigX::IsEventRelated(storeCfg) && curItemCount() < 1;
  if (isWonOnly) return eventLockView();
  unlockView();
}

// Both branches of updateView's choice must set the same parts, because one object can change
// between locked and normal. Without `hasLock` the icon keeps its colours, but the arrow is still
// hidden.
void FactoryThingItem::lockView(const std::string& reason, bool hasLock)
{
  for (const auto& part : {ItemCount, Kinds, Max, Stock}) Show(part, false);
  showAffordInfo(false, storeCfg->itemDefId);
  Show(DragArrow, false);
  Show(Lock, hasLock);
  SpriteX::SetGray(Icon, hasLock);
  ItemDesc->SetText(reason);
}

void FactoryThingItem::collectView()
{
  lockView(TextOf("unlock_collect"), false);
}

void FactoryThingItem::eventLockView()
{
  lockView(TextOf("party_itemTips"), true);
}

void FactoryThingItem::unlockView()
{
  const int id = storeCfg->itemDefId, limit = maxItemCount(), built = Built();
  // A limit of 0 is full from the start but not counted: the arrow and price disappear, and
  // neither a number nor the maximum is shown.
  const bool isFull = built >= limit, isCounted = limit > 0 && limit < unlimited;
  Show(Lock, false);
  SpriteX::SetGray(Icon, false);
  Show(DragArrow, !isFull);

  std::string words = ID::ItemDescription(id);
  if (ID::ItemSubType(id) == CommonItemID::FlowerStand_SubType) {
    const auto* stand = ConfigManager::Find(&Vd_building_flowershelfConfig::itemDefId, id);
    if (stand) words = Format(words, {stand->count});
  }
  // The limit counts all kinds together, for example apple and cherry trees.
  const int own = static_cast<int>(BuildingProxy::Automatic()->GetBuildingListByBuildingDefId(id).size());
  // With a limit of 5, two apple and three cherry trees make `built` 5 and `own` 2 for the apple
  // tree. Its description then gives the shared limit, and count and maximum are hidden. With five
  // apple trees `own` is 5, so the maximum is shown instead.
  const bool isTakenByOthers = isCounted && isFull && own < limit;
  if (isTakenByOthers) words = TextOf("shop_label_shared", {limit});
  ItemDesc->SetText(words);

  Show(ItemCount, isCounted && !isTakenByOthers);
  const auto rule = UIFactoryDisplayRule::GetRule(storeCfg->weight, storeCfg->weight_secondary);
  const bool isPair = rule == UIFactoryDisplayRule::Mode::Pair;
  // In Pair mode the trees above read "5/5", counting all kinds. In other modes only this kind's
  // own number appears. The text must be set before ShowKinds, which measures it.
  ItemCount->SetText(formatNumber(rule, isPair ? built : own, limit));
  const bool isShared = isPair && isCounted && !isTakenByOthers && IsCountShared();
  Show(Kinds, isShared);
  if (isShared) ShowKinds();
  Show(Max, isCounted && isFull && !isTakenByOthers);
  Max->SetText(TextOf("shop_label_max"));

  const int stored = ThingFactoryUI::InStock(id);
  Show(Stock, stored > 0);
  Stock->SetText(TextOf("Stock:{0}", {stored}));
  // Stored pieces are used before new ones are bought, so a price appears only when the stock is
  // empty and there is still room.
  showAffordInfo(stored < 1 && !isFull, id);
}

std::string FactoryThingItem::formatNumber(UIFactoryDisplayRule::Mode m, int owned, int limit) const
{
  const std::string count = std::to_string(owned);
  return m == UIFactoryDisplayRule::Mode::Pair ? count + "/" + std::to_string(limit) : count;
}

// Wooden and iron stands, for example, are counted together.
bool FactoryThingItem::IsCountShared() const
{
  const int subtype = ID::ItemSubType(storeCfg->itemDefId);
  // The item's own row is among those found, so sharing needs more than one.
  return ConfigManager::FindAll<Module_item_storeConfig>([subtype](const auto& row) {
           return ID::ItemSubType(row.itemDefId) == subtype;
         }).size() > 1;
}

// Writes "Stands:" before the number of stands, if there is room beside the name.
void FactoryThingItem::ShowKinds()
{
  constexpr float gap = 8;
  // A second weight of "-1" means there is no smaller tab, and the main one gives the name.
  const bool hasSmallTab = storeCfg->weight_secondary != "-1";
  Kinds->SetText(
      TextOf("shop_label_kinds", {TextOf(hasSmallTab ? storeCfg->weight_secondary : storeCfg->weight)}));
  // The position of the count is taken as its right edge. At 100 with a width of 30, the kinds end
  // at 62. If they are 40 wide they start at 22, so the name must end before 14 or they are
  // hidden.
  const float right = ItemCount->object()->localPosition.x - ItemCount->textSize().x - gap;
  Kinds->object()->localPosition.x = right;
  const float nameEnd = ItemName->object()->localPosition.x + ItemName->textSize().x;
  Show(Kinds, nameEnd + gap < right - Kinds->textSize().x);
}

void FactoryThingItem::showAffordInfo(bool isShown, int)
{
  // The price is switched through the icon's parent, so everything under that parent appears and
  // disappears together.
  const Ref<Object> price = AffordIcon->object()->parent();
  price->SetActive(isShown);
  if (!isShown) return;
  const EntityData cost(storeCfg->moneyType, Module_item_storeConfigX::GetRealTimePrice(storeCfg));
  (cost.bOk() ? UILabelX::GreenText : UILabelX::RedText)(AffordNum, std::to_string(cost.count));
  AffordIcon->spriteName = cost.itemInfo ? ID::IIcon(cost.itemDefId) : "";
}
