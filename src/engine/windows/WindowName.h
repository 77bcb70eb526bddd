/*
 * Turns each WINDOW entry of the included list into a compile-time string whose text is its own
 * identifier, then adds aliases that point to the same strings. The login window is the exception:
 * its name is worked out at run time, by a function. The aliases must stay below the include,
 * since they are initialised from the constants generated there.
 */
#pragma once

#include <string>

// The names of all windows, one for each line of "windows.def":
//   UIModule::Instance()->GetWindow(WindowName::SettingPanel)->Open();
struct WindowName {
// WINDOW(PlantUI), for example, becomes a constant PlantUI with the text "PlantUI"; further
// arguments are dropped here.
#define WINDOW(name, ...) static constexpr const char* name = #name;
#include "engine/windows/windows.def"
#undef WINDOW

  // Second names of some windows.
  static constexpr const char* sGMUI = GMUI;
  // An alias carries the text of its target, not its own name: sDepotPanel is "StoragePanel".
  static constexpr const char* sDepotPanel = StoragePanel;
  static constexpr const char* sDepotUpgradePanel = StorageUpgradePanel;
  static constexpr const char* sDepotFullPanel = StorageFullPanel;
  static constexpr const char* sMainPanel = GameMainUI;
  static constexpr const char* sPlantUI = PlantUI;
  static constexpr const char* sTreeUI = TreeUI;
  static constexpr const char* sOrderPanel = OrderPanel;
  static constexpr const char* ConstructionOrderRefresh = ConstructionOrderRefreshUI;
  static constexpr const char* ConstructionOrder = ConstructionOrderUI;
  static constexpr const char* ConstructionFriendlyRewards = ConstructionFriendlyRewardsUI;
  static constexpr const char* RankJournal = RankJournalUI;
  static constexpr const char* RankRewards = RankRewardsUI;
  static constexpr const char* RankJournalRecord = RankJournalRecordUI;
  static constexpr const char* RankJournalHistory = RankJournalHistoryUI;
  static constexpr const char* RankJournalHistoryRecord = RankJournalHistoryRecordUI;
  static constexpr const char* UserLevelUpTip = UserLevelUpTipUI;
  static constexpr const char* UserLevelUpRewards = UserLevelUpRewardUI;
  static constexpr const char* FlowerStandSell = FlowerStandSellUI;
  static constexpr const char* LevelUnlock = LevelUnlockUI;
  static constexpr const char* SpeedUpWindow = SpeedUpWindowUI;
  static constexpr const char* COCGiftSelectItemUI = COCSelectDepotItemUI;

  static std::string SLoginPanel();  // the login window depends on the settings
  static void SetSLoginPanel(const std::string& name);
};
