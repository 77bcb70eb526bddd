/*
 * Registers samples of the unlock window, with two states of the player's currency, and of a
 * factory window.
 */
#include "core/grid/CommonItemID.h"
#include "engine/windows/WindowName.h"
#include "gallery/Samples.h"
#include "items/town/UserDataManager.h"

namespace {

Args WithoutMoney()
{
  UserDataManager* const player = UserDataManager::Instance();
  // Adds the difference to 100: a balance of 250 gets -150, one of 40 gets 60.
  player->AddCurrency(CommonItemID::Token, 100 - player->GetCurrency(CommonItemID::Token), true);
  return {14};
}

REGISTER Samples{
    {WindowName::LevelUnlockUI, [] { return Args{14}; }},
    {WindowName::LevelUnlockUI, WithoutMoney, "missing"},
    {WindowName::ThingFactoryUI, [] { return Args(); }},
};

}  // namespace
