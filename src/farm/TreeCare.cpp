#include "farm/TreeCare.h"

#include "core/ServerTime.h"
#include "engine/SoundFX.h"
#include "farm/TreeCtrller.h"
#include "farm/TreeRequests.h"
#include "items/EntityManager.h"
#include "items/UserDataManager.h"
#include "missions/MissionConditionManager.h"
#include "net/AppData.h"

bool TreeCare::Pick(const TreeInfoPtr& tree)
{
  const Vd_building_fruiterConfig& row = *tree->config;
  const Vec3 place = tree->startGrid.ScreenPosition();
  bool isPicked = false;
  const auto onGain = [&] {
    isPicked = true;
    const auto request = std::make_shared<TreeReq>(APINameConst::TreeHarvestFruit, AppData::USER_ID, tree,
                                                   Args{ServerTime::Instance()->ServerSecond()});
    TreeProxy::Automatic()->Harvest(tree->startGrid);
    request->SetImmediate(true).Do([](const Value&) {
      MissionConditionManager::Instance()->BroadcastCondition(MissionConditionType::CollectTree, 2);
    });
    UserDataManager::Automatic()->AddUserExp(row.exp * row.harvestCount, true, place);
    TreeCtrller::Refresh(tree->startGrid);
  };
  EntityManager::Instance()->Do(EntityData(row.fruitId, row.harvestCount),
                                EntityParam(onGain).SpecifyPos(place));
  return isPicked;
}

void TreeCare::Hurry(const TreeInfoPtr& tree, int cost)
{
  TreeProxy* const trees = TreeProxy::Automatic();
  if (trees->IsTreeSpeedUp) return;
  const int before = tree->tree->grownTime;
  SoundFX::Instance()->PlayFx(Sound::Sound_SpeedUp);
  const auto request = std::make_shared<TreeReq>(APINameConst::TreeSpeedUp, AppData::USER_ID, tree,
                                                 Args{cost, ServerTime::Instance()->ServerSecond()});
  request->SetImmediate(true).Do(
      [trees, cost](const Value&) {
        trees->IsTreeSpeedUp = false;
        EntityManager::Instance()->ChangeDiamond(-cost);
      },
      // It has cost nothing then, and goes on growing.
      [trees, tree, before](int, const std::string&) {
        trees->IsTreeSpeedUp = false;
        tree->tree->grownTime = before;
        TreeCtrller::Refresh(tree->startGrid);
      });
  trees->PayForSpeedUp(tree->startGrid);
  TreeCtrller::Refresh(tree->startGrid);
}
