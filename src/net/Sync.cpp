/*
 * Compares the player's numbers with those of the server. `OnLazyPack` fills the parameters just
 * before the request is written, so they hold the current state; `Sucess` reads the answer, and
 * `Tick` broadcasts for each number whether both sides agree.
 */
#include "net/Sync.h"

#include "common/DataUtility.h"
#include "net/AppData.h"
#include "net/Messenger.h"
#include "net/UserDataManager.h"

void Sync::OnLazyPack()
{
  const UserDataManager* own = UserDataManager::Instance();
  // Without these records the parameters stay as they were.
  if (!own->user || !own->userPayment) return;
  SetParams({AppData::USER_ID, own->user->level, own->user->exp, own->user->token, own->userPayment->money});
}

void Sync::Sucess(const Value& value)
{
  Request::Sucess(value);
  const auto numbers = DataUtility::CopyDataStructure<OrderedMap<std::string, int>>(value);
  if (!numbers) return;
  const auto number = [&](const char* name) {
    const int* found = numbers->Get(name);
    // A number that is absent from the answer counts as 0.
    return found ? *found : 0;
  };
  SyncProxy::Instance()->Tick({number("level"), number("exp"), number("token"), number("money")});
}

void SyncProxy::Tick(const AccountAttribute& account)
{
  const UserDataManager* own = UserDataManager::Instance();
  const auto user = own->user;
  const auto payment = own->userPayment;
  // While the player's records are missing, all four numbers are reported as different.
  const bool isKnown = user && payment;
  Messenger::Broadcast(isKnown && user->level == account.Level ? LEVEL_UNANIMOUS : LEVEL_DIFFERENT);
  Messenger::Broadcast(isKnown && user->exp == account.Exp ? EXP_UNANIMOUS : EXP_DIFFERENT);
  Messenger::Broadcast(isKnown && user->token == account.Coin ? COIN_UNANIMOUS : COIN_DIFFERENT);
  Messenger::Broadcast(isKnown && payment->money == account.Gem ? GEM_UNANIMOUS : GEM_DIFFERENT);
}
