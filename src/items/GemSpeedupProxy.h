#pragma once

#include <memory>
#include <unordered_map>

#include "config/data/player.h"
#include "core/Singleton.h"
#include "items/EntityData.h"

// What it costs in gems to skip the rest of a wait, by the seconds left.
class SpeedupConfigInfo {
 public:
  explicit SpeedupConfigInfo(const Vd_game_speedupConfig* row);  // without a row nothing costs anything

  int GetCost(int lastSeconds) const;
  EntityData GetCostEntity(int lastSeconds) const;

 private:
  Vd_game_speedupConfig row_;  // of its own: the tables may be filled anew
};

// These tables for each kind of wait.
class GemSpeedupProxy : public SingletonProvider<GemSpeedupProxy> {
 public:
  std::shared_ptr<SpeedupConfigInfo> GetGemSpeedupInfo(int coolDownId);

 private:
  std::unordered_map<int, std::shared_ptr<SpeedupConfigInfo>> infos;
};
