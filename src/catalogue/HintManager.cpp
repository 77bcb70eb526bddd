/*
 * Decides which things in the build shop get a dot, and keeps that as one number for each player
 * and thing in Preferences. AutoUpdateItemsHint raises the numbers when the player has a new
 * level, IsItemHint reads them, and the checks for a tab or the entrance look for a row that
 * passes it. HideItemHint writes the bare limit again, which removes the mark.
 */
#include "catalogue/HintManager.h"

#include "config/ConfigManager.h"
#include "core/grid/CommonItemID.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "map/things/ConstructionManager.h"
#include "platform/device/Preferences.h"

REGISTER FeatureAnswers::Answer(FeatureAnswers::HideItemHint,
                                [](int itemDefId) { HintManager::Instance()->HideItemHint(itemDefId); });

namespace {

std::string UserKey(const std::string& rest)
{
  const auto user = UserDataManager::Automatic()->user;
  // Player 7 gets "7HintUpdatedLevel", for example. Without a user the number is 0.
  return std::to_string(user ? user->userId : 0) + rest;
}

}  // namespace

std::string HintManager::GetStoreHintKey(int itemDefId) const
{
  return UserKey(std::to_string(itemDefId));
}

bool HintManager::IsItemHint(const Module_item_storeConfig& row) const
{
  if (row.itemDefId < 1 || !row.isMark) return false;
  // With a limit of 3, a saved 10003 means a dot and a saved 3 means none. Flower stands don't
  // need the saved mark.
  const bool isNews = ID::ItemSubType(row.itemDefId) == CommonItemID::FlowerStand_SubType ||
                      Preferences::GetInt(GetStoreHintKey(row.itemDefId), defaultValue) > trueValue;
  // Nothing that is locked, or that has no free place left, calls the player.
  return isNews && ConstructionManager::Instance()->CanDragAndDrop(row.itemDefId) == 0 &&
         !ConstructionManager::NeededLand(row.itemDefId);
}

bool HintManager::IsTabHint(const std::string& weight) const
{
  return ConfigManager::Find<Module_item_storeConfig>(
             [&](const auto& row) { return row.weight == weight && IsItemHint(row); }) != nullptr;
}

bool HintManager::IsEntranceHint() const
{
  return ConfigManager::Find<Module_item_storeConfig>([&](const auto& row) { return IsItemHint(row); }) !=
         nullptr;
}

void HintManager::AutoUpdateItemsHint()
{
  const auto user = UserDataManager::Automatic()->user;
  const std::string key = UserKey("HintUpdatedLevel");
  // The default of -1 lets the first run through at level 0 too.
  if (!user || Preferences::GetInt(key, -1) >= user->level) return;
  for (const auto* row : ConfigManager::FindAll<Module_item_storeConfig>()) {
    if (row->level <= user->level) UpdateItemHint(*row);
  }
  Preferences::SetInt(key, user->level);
}

void HintManager::UpdateItemHint(const Module_item_storeConfig& row)
{
  const std::string key = GetStoreHintKey(row.itemDefId);
  const int seen = Preferences::GetInt(key, defaultValue),
            limit = ItemProxy::Instance()->GetRealTimeOwnLimit(row.itemDefId);
  // Also ends here while a dot is set, as 10003 is above the limit. So an unseen dot survives a
  // further rise.
  if (seen >= limit) return;
  // A rise from 3 to 5 saves 10005. A thing met for the first time gets a dot only if the player
  // has fewer than the limit; with 5 of 5 it saves 5.
  const bool isNews = seen != 0 || ItemProxy::Instance()->GetCurrentCount(row.itemDefId, true) < limit;
  Preferences::SetInt(key, isNews ? limit + trueValue : limit);
}

void HintManager::HideItemHint(int itemDefId)
{
  Preferences::SetInt(GetStoreHintKey(itemDefId), ItemProxy::Instance()->GetRealTimeOwnLimit(itemDefId));
  // Other things may still have dots, so the entrance is worked out again instead of being
  // switched off.
  if (EntranceHint) EntranceHint->SetActive(IsEntranceHint());
}
