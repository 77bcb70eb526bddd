#pragma once

#include <string>

#include "core/grid/StringX.h"
#include "items/town/BuildingProxy.h"

// Converts between the server's numbers of buildings and their cells, in the town that is shown.
struct SceneDataUtil {
  // "12x7"; empty when no building has that number.
  static std::string DecorId2GridId(int decorId)
  {
    const auto building = BuildingProxy::Automatic()->GetBuildingInfoByDecorId(decorId);
    return building && building->ground ? building->ground->gridId : "";
  }
  // The number of the topmost building there, or 0.
  static int GridId2DecorId(const std::string& gridId)
  {
    const auto cell = StringX::ToGrid(gridId);
    const auto building = cell ? BuildingProxy::Automatic()->GetBuidlingByGrid(*cell, 0) : nullptr;
    return building && building->building ? building->building->decorId : 0;
  }
};
