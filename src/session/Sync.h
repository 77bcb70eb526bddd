#pragma once

#include "core/basics/Singleton.h"
#include "net/APINameConst.h"
#include "net/Request.h"
#include "net/records/profile.h"

// The player's four main numbers, as the game or the server keeps them.
struct AccountAttribute {
  int Level = 0, Exp = 0, Coin = 0, Gem = 0;

  // False when one of the records is missing.
  bool LevelEquals(const Vo::ModuleProfile* user, const Vo::ModulePayment* payment) const;
  bool ExpEquals(const Vo::ModuleProfile* user, const Vo::ModulePayment* payment) const;
  bool CoinEquals(const Vo::ModuleProfile* user, const Vo::ModulePayment* payment) const;
  bool GemEquals(const Vo::ModuleProfile* user, const Vo::ModulePayment* payment) const;
};

// Sends the game's numbers to the server and gets the server's own. With the setting it follows every
// request.
class Sync : public Request {
 public:
  Sync() : Request(APINameConst::Sync) { bImmediate = true; }
  void OnLazyPack() override;
  void Sucess(const Value& value) override;
};

// Sends an event for each number: whether game and server have the same. It changes nothing.
class SyncProxy : public SingletonProvider<SyncProxy> {
 public:
  static inline const std::string LEVEL_UNANIMOUS = "LEVEL_UNANIMOUS", LEVEL_DIFFERENT = "LEVEL_DIFFERENT",
                                  EXP_UNANIMOUS = "EXP_UNANIMOUS", EXP_DIFFERENT = "EXP_DIFFERENT",
                                  COIN_UNANIMOUS = "COIN_UNANIMOUS", COIN_DIFFERENT = "COIN_DIFFERENT",
                                  GEM_UNANIMOUS = "GEM_UNANIMOUS", GEM_DIFFERENT = "GEM_DIFFERENT";

  void Tick(const AccountAttribute& account);
};
