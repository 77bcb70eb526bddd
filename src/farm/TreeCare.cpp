/*
 * Carries out a player's actions on a fruit tree by joining a server request, a change of the
 * tree's record in TreeProxy and a refresh of its picture. Picking, hurrying and asking for water
 * change the record without waiting for the answer, so the map reacts at once. Felling and
 * watering for a friend change the tree only when the answer is there. TreeCtrller::Refresh has to
 * follow a change of the record, because it reads the record again.
 */
#include "farm/TreeCare.h"

#include "config/data/buildings.h"
#include "core/news/Session.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "farm/TreeCtrller.h"
#include "farm/TreeRequests.h"
#include "farm/TreeUI.h"
#include "items/goods/EntityManager.h"
#include "items/town/MissionReports.h"
#include "items/town/UserDataManager.h"
#include "net/NetworkConst.h"
#include "platform/base/Reflection.h"

namespace {

struct FellAnswer {
  REFLECTED_RECORD
  int state = 0;
};
REFLECT_RECORD(FellAnswer, state)

}  // namespace

// The result is true only if EntityManager has called `onGain` by the time `Do` returns. The
// callback uses local variables by reference, so it must not be kept for later.
bool TreeCare::Pick(const TreeInfoPtr& tree)
{
  const Vd_building_fruiterConfig& row = *tree->config;
  const Vec3 place = tree->startGrid.ScreenPosition();
  bool isPicked = false;
  const auto onGain = [&] {
    isPicked = true;
    const auto request =
        std::make_shared<TreeHarvestFruitReq>(AppData::USER_ID, tree->startGrid, tree->layer());
    TreeProxy::Automatic()->Harvest(tree->startGrid);
    request->Do([] { MissionReports::Send(MissionConditionType::CollectTree, 2); });
    // The experience counts per fruit: with exp 2 and harvestCount 3 the player gets 6.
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
  // One flag serves all trees of the proxy, so a second speed-up has to wait until the first
  // request has ended.
  if (trees->IsTreeSpeedUp) return;
  // Kept for the failure case, since PayForSpeedUp overwrites the ripening time below.
  const int before = tree->tree->grownTime;
  SoundFX::Instance()->PlayFx(Sound::Sound_SpeedUp);
  const auto request = std::make_shared<TreeSpeedUpReq>(AppData::USER_ID, tree->startGrid, tree->layer(),
                                                        cost, ServerTime::Now());
  request->Finally([trees] { trees->IsTreeSpeedUp = false; });
  request->Do([cost] { EntityManager::Instance()->ChangeDiamond(-cost); },
              // The request failed: nothing was paid, and the tree goes on growing.
              [tree, before](int, const std::string&) {
                tree->tree->grownTime = before;
                TreeCtrller::Refresh(tree->startGrid);
              });
  // The tree becomes ripe before the answer comes, while the gems are taken off only after
  // success.
  trees->PayForSpeedUp(tree->startGrid);
  TreeCtrller::Refresh(tree->startGrid);
}

void TreeCare::Fell(const TreeInfoPtr& tree, const EntityData& cost)
{
  // `exchange` sets the flag and returns its old value, so a repeated tap during the request does
  // nothing. `Finally` clears it again, and the tree can be felled after a failed attempt.
  if (std::exchange(tree->IsWaitingReqForClearDrop, true)) return;
  const auto onAnswer = [tree, cost](const std::shared_ptr<FellAnswer>& answer) {
    constexpr int felled = 1;
    // Without the confirmation nothing is paid or given, and the tree is just drawn again.
    if (!answer || answer->state != felled) return TreeCtrller::Refresh(tree->startGrid);
    const Vd_building_fruiterConfig& row = *tree->config;
    const Vec3 place = tree->startGrid.ScreenPosition();
    SoundFX::Instance()->PlayFx(Sound::Sound_Cut);
    auto* const books = EntityManager::Instance();
    books->Do(cost, EntityParam().ConsumeAnyWay().WithoutAnim());
    books->Do(EntityData(row.giftId, row.giftQuantity), EntityParam().AddAnyWay().SpecifyPos(place));
    UserDataManager::Instance()->AddUserExp(row.giftExp, true, place);
    TreeUI::RemoveTree(tree);
  };
  std::make_shared<TreeClearDropReq>(AppData::USER_ID, tree->startGrid, tree->layer())
      ->Finally([tree] { tree->IsWaitingReqForClearDrop = false; })
      .Do(onAnswer);
}

void TreeCare::AskForWater(const TreeInfoPtr& tree)
{
  std::make_shared<TreeRequireReviveReq>(AppData::USER_ID, tree->startGrid, tree->layer())->Do([tree] {
    TreeProxy::Instance()->RobotAutoHelp();
    TreeCtrller::Refresh(tree->startGrid);
  });
  // The tree is marked without waiting for the answer, but the robot is called only after the
  // request has succeeded.
  TreeProxy::Automatic()->MarkAsRequestSent(tree->startGrid);
  TreeCtrller::Refresh(tree->startGrid);
}

void TreeCare::WaterOfFriend(const TreeInfoPtr& tree, const Delegate<void()>& answered)
{
  constexpr int helpedEnough = 20157;
  const auto water = [tree, answered] {
    SoundFX::Instance()->PlayFx(Sound::Sound_Watering);
    TreeProxy::Neighbor()->ReviveWithWater(tree->startGrid);
    TreeCtrller::Refresh(tree->startGrid);
    answered();  // call it again, as the tree has changed since the request ended
  };
  const auto onSuccess = [water] {
    UserDataManager::Instance()->personalInfo.AssistantInfo.CountOne();
    water();
    Tell::Message("help_hint_thanks");
  };
  const auto onFail = [water](FailResponse& response) {
    response.handle = true;
    const bool isEnough = response.code == helpedEnough;
    // When the tree has had enough help already, it is shown as watered here too, but the help
    // isn't counted for this player.
    if (isEnough) water();
    const bool isLost = response.code == NetworkConst::OTHER_ERROR_CODE;
    Tell::Message(isEnough ? "help_hint_nohelp" : isLost ? response.msg : "Someone else has did the help!");
  };
  const int owner = UserDataManager::Neighbor()->personalInfo.userId;
  std::make_shared<TreeHelpReviveReq>(AppData::USER_ID, owner, tree->startGrid, tree->layer())
      ->Finally(answered)
      .DoWithFailHandle(onSuccess, onFail);
}
