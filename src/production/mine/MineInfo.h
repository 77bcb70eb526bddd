#pragma once

#include <optional>
#include <vector>

#include "config/data/buildings.h"
#include "core/news/Session.h"
#include "items/goods/EntityData.h"
#include "items/town/BuildingInfo.h"
#include "net/records/Vo.h"

// The mine of a town, and the things that were found there and not taken yet.
struct MineInfo {
  MEMBER_ENUM(MineState, Idle, Working, Finished)

  MineInfo(int buildingId, MineState state, GameMode mode = Session::Mode());

  MineState State;
  BuildingInfoPtr BuildngInfo;                     // none when the town has no mine
  std::vector<std::optional<EntityData>> Rewards;  // one piece each; an empty entry was taken

  const Vd_building_mineConfig* MineCfg() const;  // the tools of the mine; none without a mine
  int Layer() const { return BuildngInfo->layer; }
  const std::string& GridId() const { return BuildngInfo->ground->gridId; }
  void SetDropItemData(const Vo::IntMap& ids);
  void GainReward(int itemIndex);  // after the last piece it reports that nothing is left
};
