#pragma once

#include <optional>
#include <vector>

#include "config/data/buildings.h"
#include "core/GameMode.h"
#include "items/BuildingInfo.h"
#include "items/EntityData.h"
#include "net/records/Vo.h"

// The mine of a town, and what a tool has found there that nobody has taken yet.
struct MineInfo {
  MEMBER_ENUM(MineState, Idle, Working, Finished)

  MineInfo(int buildingId, MineState state, GameMode mode);

  MineState State;
  BuildingInfoPtr BuildngInfo;                     // none where no mine stands
  std::vector<std::optional<EntityData>> Rewards;  // one piece each; none once it is taken

  const Vd_building_mineConfig* MineCfg() const;  // which tools it knows; none without a mine
  int Layer() const { return BuildngInfo->layer; }
  const std::string& GridId() const { return BuildngInfo->ground->gridId; }
  void SetDropItemData(const Vo::IntMap& ids);
  void GainReward(int itemIndex);  // the last one tells that nothing is left
};
