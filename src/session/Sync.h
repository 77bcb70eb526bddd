#pragma once

#include "core/Singleton.h"
#include "net/APINameConst.h"
#include "net/Request.h"
#include "net/records/profile.h"

// The player's own four numbers, as client or server hold them.
struct AccountAttribute {
  int Level = 0, Exp = 0, Coin = 0, Gem = 0;

  // False while one of the records isn't known.
  bool LevelEquals(const Vo::ModuleProfile* user, const Vo::ModulePayment* payment) const;
  bool ExpEquals(const Vo::ModuleProfile* user, const Vo::ModulePayment* payment) const;
  bool CoinEquals(const Vo::ModuleProfile* user, const Vo::ModulePayment* payment) const;
  bool GemEquals(const Vo::ModuleProfile* user, const Vo::ModulePayment* payment) const;
};

// Tells the server the client's numbers and gets its own back. Follows every request when the setting asks
// for it.
class Sync : public Request {
 public:
  Sync() : Request(APINameConst::Sync) { bImmediate = true; }
  void OnLazyPack() override;
  void Sucess(const Value& value) override;
};

// Announces for each number whether both sides agree. Nothing is changed by it.
class SyncProxy : public SingletonProvider<SyncProxy> {
 public:
  static inline const std::string LEVEL_UNANIMOUS = "LEVEL_UNANIMOUS", LEVEL_DIFFERENT = "LEVEL_DIFFERENT",
                                  EXP_UNANIMOUS = "EXP_UNANIMOUS", EXP_DIFFERENT = "EXP_DIFFERENT",
                                  COIN_UNANIMOUS = "COIN_UNANIMOUS", COIN_DIFFERENT = "COIN_DIFFERENT",
                                  GEM_UNANIMOUS = "GEM_UNANIMOUS", GEM_DIFFERENT = "GEM_DIFFERENT";

  void Tick(const AccountAttribute& account);
};
