/*
 * Sends the request to place a building and reduces the stock at once, without waiting for the
 * server. The base class later enters the answer into the player's town.
 */
#include "map/things/BuildingPutReq.h"

#include "items/town/StoredBuildings.h"
#include "net/APINameConst.h"

BuildingPutReq::BuildingPutReq(int userId, int itemDefId, const Grid& start, const Grid& end,
                               const std::vector<int>& blockIds, PutItemOrient orient, int reqTime,
                               const Vd_buildingConfig* config, Delegate<void()> callback)
    : BuildingChangeReq(APINameConst::BuildingPut,
                        {userId, itemDefId, std::vector{start.ToServerGridId(), end.ToServerGridId()},
                         blockIds, static_cast<int>(orient), reqTime}),
      config_(config),
      callback_(std::move(callback))
{
}

void BuildingPutReq::Do(ServiceSuccess onSuccess, ServiceFail onFail)
{
  Request::Do(std::move(onSuccess), std::move(onFail));
  // Without a row, or for a kind that isn't storable, the stock stays as it is and `callback_`
  // doesn't run.
  if (!config_ || !config_->storable) return;
  StoredBuildings::Change(config_->buildingDefId, -1);
  callback_();
}
