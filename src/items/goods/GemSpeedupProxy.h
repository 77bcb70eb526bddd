#pragma once

#include <memory>
#include <unordered_map>

#include "config/data/player.h"
#include "core/basics/Singleton.h"
#include "items/goods/EntityData.h"

// The price in gems for skipping the rest of a wait. It depends on the seconds that are left.
class SpeedupConfigInfo {
 public:
  explicit SpeedupConfigInfo(const Vd_game_speedupConfig* row);  // without a row everything is free

  int GetCost(int lastSeconds) const;
  EntityData GetCostEntity(int lastSeconds) const;

 private:
  Vd_game_speedupConfig row_;  // a copy, as the tables may be loaded again
};

// The prices for each kind of wait.
class GemSpeedupProxy : public SingletonProvider<GemSpeedupProxy> {
 public:
  std::shared_ptr<SpeedupConfigInfo> GetGemSpeedupInfo(int coolDownId);

 private:
  std::unordered_map<int, std::shared_ptr<SpeedupConfigInfo>> infos_;
};
