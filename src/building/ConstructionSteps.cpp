/*
 * Takes a building from one step to the next; the shared building record is changed first, then
 * the request is sent. A tap enters at OnClicked, which picks the action by the current state: say
 * what locks the building, offer to end the wait, ask for materials or cut the ribbon. Upgrades,
 * whether confirmed by the player or automatic, go through ConstructionManager::Upgrade, which
 * pays, and then BeginStep, which changes the record and puts the building on the map again.
 * Ending a wait goes through EndStep, and the ribbon through CutRibbon and then Open.
 */
#include "building/BuildingStepReqs.h"
#include "building/ConstructionCtrller2.h"
#include "building/SpeedUpUIHelper.h"
#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "core/time/Defer.h"
#include "core/time/ServerTime.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/town/BlockProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/UserDataManager.h"
#include "map/things/ThingUpdater.h"
#include "net/AppData.h"
#include "ui/dialogs/BuyMaterialHandler.h"
#include "ui/motion/EFX.h"

// The steps of a building after it was placed: its building time runs or is ended for gems, the player cuts
// the ribbon, and later it is upgraded.

namespace {

using State = ConstructionCtrller2::ConstructionState;

bool isOwnTown()
{
  return Session::Mode() == GameMode::Self;
}

}  // namespace

// In another town every state goes straight to _OnClicked, so this method sells, upgrades or cuts
// nothing there.
void ConstructionCtrller2::OnClicked()
{
  ThingCtrller::OnClicked();
  const int state = _GetCurrentState();
  if (!isOwnTown()) return _OnClicked(state);
  // CutRibbon marks the ribbon as cut at once, but the building leaves the ribbon state only in
  // Open, after the animation. In between, the cached state is still RibbonCutting while the
  // current one has moved on, and taps are dropped.
  const bool isRibbonFalling = m_CurrStateCache == static_cast<int>(State::RibbonCutting) &&
                               state != static_cast<int>(State::RibbonCutting);
  if (isRibbonFalling) return;
  switch (static_cast<State>(state)) {
    case State::Lock:
      return SayWhyLocked();
    case State::Construct:
    case State::Upgrade:
    case State::AutoUpgrade:
      if (countdown_ && m_UpgradeInfo->isWorthHurrying) countdown_->ShowPrice();
      return;
    case State::NeedPaint:
    case State::NeedRepair:
      return AskForNextStep();
    case State::RibbonCutting:
      return CutRibbon();
    default:
      return _OnClicked(state);
  }
}

// Closed land comes before the level: if both keep the building locked, the player is offered the
// land and is told the level only once the land is open.
void ConstructionCtrller2::SayWhyLocked()
{
  const auto land = Item() ? BlockProxy::Automatic()->GetBlockByGrid(Item()->startGrid()) : nullptr;
  if (land && !land->bUnlock) return MapCtrller::I->OfferLand(*land);
  Tell::Message(Introduction());
}

// While the town's level is too low for it, it tells the needed level.
std::string ConstructionCtrller2::Introduction() const
{
  const int level = m_LockInfoCache.level;
  return level > 0 ? TextOf("Construction_Unlock_Level", {Item()->name(), level})
                   : ThingCtrller::Introduction();
}

// Countdown

void ConstructionCtrller2::StartCountdown()
{
  // Done before the checks, so ThingUpdater gets the building even when there is no countdown to
  // show.
  ThingUpdater::Instance()->AddConstruction(this);
  const BuildingInfoPtr info = Item() ? Item()->buidlingInfo : nullptr;
  if (!info || !m_UpgradeInfo) return;
  // In another town the delegate stays empty: the countdown is shown, but it has no SpeedUp to
  // call.
  const Delegate<void(int)> speedUp =
      isOwnTown() ? Delegate<void(int)>(this, &ConstructionCtrller2::SpeedUp) : Delegate<void(int)>();
  countdown_ = SpeedUpUIHelper::Instance()->GetUI(object(), info->building->effectiveTime,
                                                  m_UpgradeInfo->coolDownId, speedUp);
}

void ConstructionCtrller2::EndCountdown()
{
  // The countdown may serve another object by now. It is given back only while it still points at
  // this one, otherwise the other object would lose it; the reference is dropped either way.
  if (countdown_ && countdown_->Target() == object()) SpeedUpUIHelper::Instance()->RecycleUI(countdown_);
  countdown_ = {};
}

// The effect plays only if EndStep really ended the wait. Both corner cells belong to the
// building, so its size is end minus start plus one: from (3,4) to (4,6) it covers 2 by 3 cells.
void ConstructionCtrller2::SpeedUp(int price)
{
  const BuildingInfoPtr info = Item() ? Item()->buidlingInfo : nullptr;
  if (!info || !ConstructionManager::EndStep(*info, price)) return;
  EFX::Instance()->Attach(object(), FX::EF_jiasuxiaoguoA01, {},
                          Item()->endGrid() - Item()->startGrid() + Grid(1, 1));
}

// Things are filed under their start cell alone: a building from (3,4) to (4,5) is found with
// (3,4), not with (4,5). Several things can share a start cell, so the layer decides between them.
Ref<ConstructionCtrller2> ConstructionManager::GetCtrller(const Grid& grid, int layer) const
{
  const auto here = controllers_.find(grid);
  if (here == controllers_.end()) return {};
  for (const auto& thing : here->second) {
    if (thing && thing->Item() && static_cast<int>(thing->Item()->layer()) == layer)
      return RefCast<ConstructionCtrller2>(thing);
  }
  return {};
}

// Moves the end of the wait to now. With an end at 1000 and now at 1000 it returns false and sends
// nothing; with an end at 1060 it sets 1000 and sends the price. A second call therefore finds the
// wait over and can't pay twice.
bool ConstructionManager::EndStep(const BuildingInfo& info, int price)
{
  const int now = ServerTime::Now();
  if (info.building->effectiveTime <= now) return false;
  info.building->effectiveTime = now;
  const auto layer = static_cast<PutItemLayer>(info.buildingConfig->layer);
  std::make_shared<BuildingPayForSpeedUpReq>(AppData::USER_ID, info.startGrid, layer, price, now)->Do();
  SoundFX::Instance()->PlayFx(Sound::Sound_SpeedUp);
  return true;
}

// Ribbon

void ConstructionCtrller2::CutRibbon()
{
  const BuildingInfoPtr info = Item() ? Item()->buidlingInfo : nullptr;
  // The exchange sets the mark and hands back its old value, so a second call sends no second
  // request.
  if (!info || std::exchange(info->building->cutRibbon, true)) return;
  std::make_shared<BuildingCutRibbonReq>(AppData::USER_ID, info->startGrid, Item()->layer())->Do();
  // Read before the animation, so Open gives the experience of this step even if m_UpgradeInfo
  // changes while it plays.
  const int exp = m_UpgradeInfo ? m_UpgradeInfo->exp : 0;
  _PlaySkeletonAnimation(static_cast<int>(State::RibbonCutting), {this, [this, exp] { Open(exp); }}, "", 1);
}

void ConstructionCtrller2::Open(int exp)
{
  EFX::Instance()->Attach(object(), FX::EF_jianzhushengji, {},
                          Item()->endGrid() - Item()->startGrid() + Grid(1, 1));
  if (exp > 0) UserDataManager::Instance()->AddUserExp(exp, true, true, true);
  object()->Send("OnWaitThing");
  _ChangeToCurrentState(false, false);
}

// Upgrade

// Starts the upgrade without the player. It waits a frame, because the change of state isn't finished yet.
void ConstructionCtrller2::UpgradeSoon(bool)
{
  _ChangeStateResource(static_cast<int>(State::AutoUpgrade));
  const BuildingInfoPtr info = Item() ? Item()->buidlingInfo : nullptr;
  if (!info || !isOwnTown()) return;
  // The state is asked again after the frame, and the upgrade begins only if it is still
  // AutoUpgrade.
  Defer::Frames(1, {this, [this, info] {
                      if (_GetCurrentState() == static_cast<int>(State::AutoUpgrade))
                        ConstructionManager::Instance()->Upgrade(info, {});
                    }});
}

// Nothing is paid here. Once the player confirms, Upgrade reads the upgrade info anew, so its
// checks and materials count, not the list shown in the window. A step that isn't found is shown
// with a time of 0.
void ConstructionCtrller2::AskForNextStep()
{
  const BuildingInfoPtr info = Item() ? Item()->buidlingInfo : nullptr;
  if (!info || !m_UpgradeInfo || !m_UpgradeInfo->hasNext()) return;
  const auto* step = BuildingUpgradeInfoProxy::StepTo(m_UpgradeInfo->nextBuildingDefId);
  const Delegate<void()> confirmed(this, [info] { ConstructionManager::Instance()->Upgrade(info, {}); });
  Messenger::Broadcast(BuyMaterialEvent::OpenBuySplitMaterialUI,
                       {Item()->name(), std::make_shared<EntityList>(m_UpgradeInfo->materials),
                        step ? step->upgradeTime : 0, confirmed, ID::ItemDescription(Item()->itemDefId())});
}

// Refuses a building without a next step or with time left on the current one. The target is noted
// before the payment, so BeginStep starts the step that was paid for.
void ConstructionManager::Upgrade(const BuildingInfoPtr& info, const Delegate<void()>& done)
{
  const auto next = BuildingUpgradeInfoProxy::Instance()->GetUpgradeInfo(info);
  if (!next || !next->hasNext() || next->leftTime > 0) return;
  const int target = next->nextBuildingDefId;
  EntityManager::Instance()->Do(next->materials,
                                EntityParam([this, info, done, target] { BeginStep(info, target, done); }));
}

void ConstructionManager::BeginStep(const BuildingInfoPtr& info, int target, const Delegate<void()>& done)
{
  // The record and the request get the same time, so they agree on when the step began.
  const int now = ServerTime::Now();
  const auto* step = BuildingUpgradeInfoProxy::StepTo(target);
  const auto layer = static_cast<PutItemLayer>(info->buildingConfig->layer);
  BuildingUpgradeInfoProxy::StartStep(*info->building, target, now);
  BuildingProxy::Instance()->RefreshDefinition(*info);
  // Send this first: the experience below may bring a new level, which may open houses that send requests
  // too.
  std::make_shared<BuildingUpgradeReq>(AppData::USER_ID, info->startGrid, layer, now)->Do();
  // While the ribbon is uncut no experience is given here; that is left to Open, after the ribbon
  // is cut.
  if (step && step->exp > 0 && info->building->cutRibbon)
    UserDataManager::Instance()->AddUserExp(step->exp, true, true, true);
  // Called before the town check, so the caller hears of the upgrade even while another town is
  // shown, and before Put sets the building down again.
  if (done) done();
  if (!isOwnTown()) return;  // the map shows another town
  const auto item = std::make_shared<ConstructionItem2>();
  item->itemInfo = info->itemInfo;
  item->buidlingInfo = info;
  Put(item, true, {}, true);
}
