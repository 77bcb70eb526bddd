/*
 * Sends the request to take a building back and raises the stock at once, the counterpart of
 * `BuildingPutReq`.
 */
#include "map/things/BuildingTakeBackReq.h"

#include "items/town/StoredBuildings.h"
#include "net/APINameConst.h"

BuildingTakeBackReq::BuildingTakeBackReq(int userId, const Grid& start, PutItemLayer layer,
                                         const Vd_buildingConfig* config)
    : Request(APINameConst::BuildingTakeback, {userId, start.ToServerGridId(), static_cast<int>(layer)}),
      config_(config)
{
}

void BuildingTakeBackReq::Do(ServiceSuccess onSuccess, ServiceFail onFail)
{
  Request::Do(std::move(onSuccess), std::move(onFail));
  // Nothing is counted without a row or for a kind that isn't storable.
  if (config_ && config_->storable) StoredBuildings::Change(config_->buildingDefId, 1);
}
