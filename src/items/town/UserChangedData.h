/*
 * Plain records with the values before and after a change, which `UserDataManager` fills and
 * passes to its listeners. A -1 that is left in a field means that the sender didn't set it.
 */
#pragma once

#include "items/goods/UIItemAnimData.h"

// A change of the player's data, for windows that show it.

struct UserExpChangedData {
  int oldLevel = -1, newLevel = -1;
  int oldExp = -1, newExp = -1;
  int oldNextLevelExp = -1, newNextLevelExp = -1;
  bool refreshMainUI = true, checkLevelUpUI = true;
  UIItemAnimData animData;
};

struct UserLevelChangedData {
  int oldLevel = -1, newLevel = -1;
  int oldNextLevelExp = -1, newNextLevelExp = -1;
  UIItemAnimData animData;
};

struct UserCurrencyChangedData {
  int type = -1;
  // Both stay -1 when `AddCurrency` gets a type that `IsCurrency` refuses.
  int oldCount = -1, newCount = -1;
  UIItemAnimData animData;
};

struct UserItemChangedData {
  int itemDefId = -1, buildingDefId = -1, depotId = -1;
  int depotOldCount = 0, depotNewCount = 0;
  int oldCount = 0, newCount = 0;
  UIItemAnimData animData;
};
