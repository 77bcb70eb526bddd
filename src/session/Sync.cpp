/*
 * Compares the player's numbers in the game with those of the server. A hook supplies a Sync
 * request to follow others, which fills in the game's numbers when it is packed. The server's
 * reply becomes an AccountAttribute, and SyncProxy broadcasts for each number whether it equals
 * the one held in the game by then.
 */
#include "session/Sync.h"

#include "config/VadiriZuz.h"
#include "core/news/Messenger.h"
#include "items/town/DataUtility.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "session/DataManager.h"

namespace {

std::shared_ptr<Request> AfterEachRequest()
{
  // Null means that no request follows. The login is tested first, so the data and the setting are
  // only consulted once somebody is logged in.
  const bool isWanted = DataManager::IsGameLoggedIn && DataManager::Instance()->Available() &&
                        VadiriZuz::ConstValue("GameSyncEnable") == 1;
  return isWanted ? std::make_shared<Sync>() : nullptr;
}

// The constant exists for its initializer, which installs the hook during static initialization.
// The comma expression then yields true as its value.
const bool follows = (Request::follower = &AfterEachRequest, true);

}  // namespace

void Sync::OnLazyPack()
{
  const UserDataManager* own = UserDataManager::Instance();
  // Both records are needed, as the money is kept apart from the rest. Without them the parameters
  // stay unset.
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
    // A number missing from the reply counts as 0 and so is reported as different, unless the game
    // also has 0.
    return found ? *found : 0;
  };
  // The order must match the fields Level, Exp, Coin and Gem: the token is compared as Coin and
  // the money as Gem.
  SyncProxy::Instance()->Tick({number("level"), number("exp"), number("token"), number("money")});
}

bool AccountAttribute::LevelEquals(const Vo::ModuleProfile* user, const Vo::ModulePayment* payment) const
{
  return user && payment && user->level == Level;
}

bool AccountAttribute::ExpEquals(const Vo::ModuleProfile* user, const Vo::ModulePayment* payment) const
{
  return user && payment && user->exp == Exp;
}

bool AccountAttribute::CoinEquals(const Vo::ModuleProfile* user, const Vo::ModulePayment* payment) const
{
  return user && payment && user->token == Coin;
}

bool AccountAttribute::GemEquals(const Vo::ModuleProfile* user, const Vo::ModulePayment* payment) const
{
  return user && payment && payment->money == Gem;
}

void SyncProxy::Tick(const AccountAttribute& account)
{
  const UserDataManager* own = UserDataManager::Instance();
  const auto* user = own->user.get();
  const auto* payment = own->userPayment.get();
  // Exactly one of two events goes out for each number. When a record is missing, all four are
  // reported as different.
  Messenger::Broadcast(account.LevelEquals(user, payment) ? LEVEL_UNANIMOUS : LEVEL_DIFFERENT);
  Messenger::Broadcast(account.ExpEquals(user, payment) ? EXP_UNANIMOUS : EXP_DIFFERENT);
  Messenger::Broadcast(account.CoinEquals(user, payment) ? COIN_UNANIMOUS : COIN_DIFFERENT);
  Messenger::Broadcast(account.GemEquals(user, payment) ? GEM_UNANIMOUS : GEM_DIFFERENT);
}
