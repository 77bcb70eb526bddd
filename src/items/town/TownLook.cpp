/*
 * Remembers the level that the town still looks like until `Renew` tells the listeners.
 */
#include "items/town/TownLook.h"

#include <utility>

#include "items/town/UserDataManager.h"

int TownLook::Level()
{
  return Session::Available() && IsOld() ? old_ : UserDataManager::Automatic()->UserLevel();
}

bool TownLook::Shows(int level)
{
  return level <= Level() || level > UserDataManager::Automatic()->UserLevel();
}

void TownLook::Keep(int level)
{
  // The first kept level wins: going from 5 to 6 and then 7 before `Renew` still shows 5.
  if (!IsOld()) old_ = level;
}

void TownLook::Renew()
{
  // The kept level is cleared before the listeners run, so `Level` already gives them the new one.
  if (IsOld()) OnRenewed(std::exchange(old_, none));
}
