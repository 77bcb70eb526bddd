/*
 * Fills the tip that leads from an item to the place where it can be got, and answers questions
 * about that place. The lookups start at SourceOf, which finds the guide row of an item.
 * BuildingOf turns the row into a building id, on which the icon and the unlock text rest, while
 * Go uses the row itself for the jump. Show reads `target` and `itemDefId`, so both must be set
 * before it is called. Update then hides the tip when the target goes away or a touch begins
 * elsewhere.
 */
#include "ui/tips/ItemInfoGoTipUI.h"

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/buildings.h"
#include "config/data/npcs.h"
#include "engine/messages/Tell.h"
#include "engine/windows/JumpCenter.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/BuildingUpgradeInfoProxy.h"
#include "items/town/StatisticsSaveLogReq.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/input/Input.h"
#include "ui/tips/NoneLeft.h"
#include "ui/tips/UITipHelper.h"

REFLECT(ItemInfoGoTipUI, Component, Name, Description, Source, OnGo, OnClick)

namespace {

// Tries the first guide id, then the secondary one. An id that isn't a number or has no row is
// skipped, so the second can still give a result. Null if the item is unknown or neither id leads
// to a row.
const Vd_game_guide_goConfig* SourceOf(int itemDefId)
{
  const auto info = ItemProxy::Automatic()->GetItemInfo(itemDefId);
  if (!info || !info->itemDef) return nullptr;
  for (const std::string& id : {info->itemDef->guideId, info->itemDef->guideIdSecondary}) {
    const auto number = Text::ToNumber<int>(id);
    const auto* row = number ? ConfigManager::Find(&Vd_game_guide_goConfig::Id, *number) : nullptr;
    if (row) return row;
  }
  return nullptr;
}

// The first building that makes it, or the tree that bears it; 0 for none.
int BuildingOf(int itemDefId)
{
  // Trees go first: for a fruit the guide rows aren't even read.
  if (const int tree = ItemInfoGoTipUI::TreeFor(itemDefId); tree > 0) return tree;
  constexpr int bySubtype = 3;
  const auto* row = SourceOf(itemDefId);
  const int first =
      row && !row->buildingIds.empty() ? Text::ToNumber<int>(row->buildingIds[0]).value_or(0) : 0;
  // Rows of type 3 list a subtype instead of a building id. The first id of that subtype is built
  // from it: 12 becomes 12 * 10,000 + 1 = 120001.
  return row && row->type == bySubtype ? first * 10'000 + 1 : first;
}

}  // namespace

int ItemInfoGoTipUI::TreeFor(int fruit)
{
  // The table leads from tree to fruit, so it is searched backwards. `fruitId` must pass through
  // ItemDefId before it can be compared with an item id.
  const auto* tree = ConfigManager::Find<Vd_building_fruiterConfig>(
      [=](const auto& row) { return EntityBehaviourUtil::ItemDefId(row.fruitId) == fruit; });
  return tree ? tree->fruiterId : 0;
}

std::string ItemInfoGoTipUI::GetSourceIcon(int itemDefId)
{
  const int building = BuildingOf(itemDefId);
  return building > 0 ? ID::IIcon(building) : "";
}

std::string ItemInfoGoTipUI::WhenItOpens(int itemDefId)
{
  const int building = BuildingOf(itemDefId);
  const int level = building > 0 ? BuildingUpgradeInfoProxy::LevelOf(building) : 0;
  // Without a building the level is 0 and nothing is told. For a building of level 12, a player of
  // level 11 gets the text and one of level 12 doesn't.
  if (UserDataManager::Instance()->UserLevel() >= level) return "";
  return TextOf("Construction_Unlock_Level", {ID::ItemName(building), level});
}

bool ItemInfoGoTipUI::Go(int itemDefId, bool isCheck)
{
  const auto* row = SourceOf(itemDefId);
  // A check ends here, before a dialog, a jump or a log entry can happen.
  if (!row || isCheck) return row != nullptr;
  // In the window for missing things the player sees the price in gems already.
  if (KelEngine::UI::UIModule::Instance()->IsOpen(WindowName::BuyMaterialPanel) && NoneLeft::Is(itemDefId)) {
    Tell::Dialog(NoneLeft::WhereElse(itemDefId));
    return true;
  }
  JumpCenter::Instance()->GoGoGo(row->Id, itemDefId);
  std::make_shared<StatisticsSaveLogReq>("userorbit", "Module:Tips|action:click|", "", "1")->Do();
  return true;
}

void ItemInfoGoTipUI::Show()
{
  if (!target) return;
  object()->SetActive(true);
  Name->SetText(ID::ItemName(itemDefId));
  Description->SetText(ID::ItemDescription(itemDefId));
  Source->spriteName = GetSourceIcon(itemDefId);
  UITipHelper::Place(object(), target, 10, true);
}

void ItemInfoGoTipUI::OnGo(Object*)
{
  // Hidden first, because Go opens a dialog or leads elsewhere.
  object()->SetActive(false);
  Go(itemDefId);
}

void ItemInfoGoTipUI::OnClick()
{
  object()->SetActive(false);
}

void ItemInfoGoTipUI::Update()
{
  if (!target || !target->activeInScene()) return object()->SetActive(false);  // its window has closed
  for (const Touch& touch : Input::touches) {
    if (!touch.hasBegun) continue;
    // Climbs from the touched object to its parents. Meeting the tip means that the touch was
    // inside, so its button still gets the tap. A touch on nothing starts with null and hides the
    // tip.
    const Object* at = touch.target;
    while (at && at != object().get()) at = at->parent().get();
    if (!at) return object()->SetActive(false);
  }
}
