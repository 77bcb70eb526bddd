#pragma once

#include <string>

#include "core/StringX.h"
#include "items/BuildingProxy.h"

// From the number by which the server knows what stands in the town now shown to its cell, and back.
struct SceneDataUtil {
  // "12x7"; empty when nothing with that number stands there.
  static std::string DecorId2GridId(int decorId)
  {
    const auto building = BuildingProxy::Automatic()->GetBuildingInfoByDecorId(decorId);
    return building && building->ground ? building->ground->gridId : "";
  }
  // Of what is on top there; 0 for none.
  static int GridId2DecorId(const std::string& gridId)
  {
    const auto cell = StringX::ToGrid(gridId);
    const auto building = cell ? BuildingProxy::Automatic()->GetBuidlingByGrid(*cell, 0) : nullptr;
    return building && building->building ? building->building->decorId : 0;
  }
};
