/*
 * Fills a seed's card and decides whether the seed is open to the player. Show collects the level,
 * name and stock and hands them to Set, which switches the parts of the card and prepares the item
 * to drag. The static methods answer the same questions for a config row, so that the menu can
 * sort and filter seeds without a card.
 */
#include "farm/PlantIconDisp.h"

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/items.h"
#include "farm/FlowerCtrller.h"
#include "farm/GameDragDecorateItem.h"
#include "farm/PlantProxy.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "render/SpriteX.h"

REFLECT(PlantIconDisp, Component, DefId, UnlockLevel, Count, NameTxt, LockTxt, HUD, Icon, Card, CountBkgnd,
        Lock, Arrow, HUDBkgnd)

int PlantIconDisp::LevelOf(const Vd_plant_cropConfig& seed)
{
  const auto* item = ConfigManager::Find(&Module_item_defConfig::itemDefId, seed.seedId);
  // A seed without an item definition counts as level 0.
  return item ? item->unlockLv : 0;
}

bool PlantIconDisp::IsCollected(const Vd_plant_cropConfig& seed)
{
  return FeatureAnswers::IsCollected(seed.seedId);
}

bool PlantIconDisp::IsAvailable(const Vd_plant_cropConfig& seed)
{
  return UserDataManager::Automatic()->UserLevel() >= LevelOf(seed) && IsCollected(seed);
}

void PlantIconDisp::Show(const Vd_plant_cropConfig& seed)
{
  const auto* item = ConfigManager::Find(&Module_item_defConfig::itemDefId, seed.seedId);
  Set(seed.seedId, seed.type, LevelOf(seed), item ? item->name : "", item && item->isCollection,
      ItemProxy::Automatic()->GetItemCount(seed.seedId), ID::IIcon(seed.seedId));
}

void PlantIconDisp::Set(int seedId, int, int unlockLevel, const std::string& name, bool, int count,
                        const std::string& icon)
{
  DefId = seedId;
  UnlockLevel = unlockLevel;
  isCollected = FeatureAnswers::IsCollected(seedId);
  const bool isTooEarly = UserDataManager::Automatic()->UserLevel() < unlockLevel;
  // Both conditions must hold: a collected seed of level 7 stays locked for a player of level 5.
  const bool isOpen = isCollected && !isTooEarly;
  NameTxt->SetText(TextOf(name));
  Icon->spriteName = icon;
  SpriteX::SetGray(Icon, !isOpen);
  Count->SetText(std::to_string(count));
  CountBkgnd->SetActive(isOpen);
  Arrow->SetActive(isOpen && count > 0);
  Lock->SetActive(!isOpen);
  // Before its level the flower can't be collected either, so the level is told first.
  LockTxt->SetText(isTooEarly ? TextOf("unlock_Level", {UnlockLevel}) : TextOf("plant_txt_collect"));
  const auto drag = object()->Get<GameDragDecorateItem>();
  if (!drag) return;
  // The stock doesn't matter here. With a count of 0 the arrow is hidden, but the seed can still
  // be dragged, and PlantMenu then offers to buy one.
  drag->interactable = isOpen;
  // No bed is chosen yet, so the grid is zero. PlantMenu takes only the seed's id from this item
  // and makes a new one for each bed.
  drag->Item = FlowerPutItem::Of(seedId, Grid::Zero());
}

void PlantIconDisp::OnEnable()
{
  // Level, stock or collection may have changed while the card was hidden. A DefId without a row
  // leaves the card as it is.
  if (const auto* seed = PlantProxy::RowOf(DefId)) Show(*seed);
}

void PlantIconDisp::ShowDragged(int count)
{
  // Nothing here shows these parts again. PlantMenu calls this on the dragged icon, at the start
  // and after each sown seed.
  for (const auto& part : {Card, CountBkgnd, Lock, Arrow, NameTxt->object()}) part->SetActive(false);
  HUDBkgnd->SetActive(true);
  HUD->SetText(std::to_string(count));
}
