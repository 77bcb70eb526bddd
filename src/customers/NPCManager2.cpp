/*
 * Keeps the town supplied with customers and reuses those who have gone. At random intervals
 * `Update` has one made: the id is chosen among the people least present, the data is built from
 * the layout and the config row, and the customer starts its visit. Its callback at the end leads
 * to `__RecycleNPC`, which moves it from `listInTown_` to `dicOutOfTown_`, where the next visit of
 * the same id finds it. `Update` creates nobody before `Init` has found the game config.
 */
#include "customers/NPCManager2.h"

#include <algorithm>
#include <limits>

#include "config/ConfigManager.h"
#include "config/data/constants.h"
#include "config/data/npcs.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "core/news/SessionParts.h"
#include "customers/NPCCtrller2.h"
#include "customers/NPCTalkUIHelper.h"
#include "customers/NPCTownWays.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/GuideAnswers.h"
#include "map/ground/MapCtrller.h"
#include "platform/base/Clock.h"
#include "platform/base/Random.h"
#include "shop/FlowerReadyBuyData.h"
#include "shop/FlowerShopCtrller.h"
#include "shop/FlowerShopThingInfo.h"

REFLECT(NPCManager2, Component, m_VerdaniaEntrance, m_LifeTime, m_IdleStayTime, m_NPCSpeedUpCreateTime,
        m_TalkingMaxCount, m_NextNPCDefId, m_IsTest, m_TestNPCDefId)

namespace {

REGISTER SessionParts::Step(SessionStep::EnterCustomers, [](const GameInitAck*) {
  if (Session::Mode() == GameMode::Self) NPCManager2::Instance()->Init();
});
REGISTER SessionParts::Step(SessionStep::ClearMap,
                            [](const GameInitAck*) { NPCManager2::Instance()->RecycleAll(); });
REGISTER SessionParts::Step(SessionStep::ClearCustomers,
                            [](const GameInitAck*) { NPCManager2::Instance()->Clear(); });

REGISTER FeatureAnswers::Answer(FeatureAnswers::HasPeople, [](const Grid& start, const Grid& end) {
  return !NPCManager2::Instance()->IsAreaGridAvaliable(start, end);
});
REGISTER FeatureAnswers::Answer(FeatureAnswers::ClearBuyInfo, [](int flowerStandDefId) {
  NPCManager2::Instance()->ClearBuyInfo(flowerStandDefId);
});

// Reads the least and the most from a list of one or two values.
Vec2 RangeOf(const std::vector<int>& values, Vec2 otherwise)
{
  if (values.empty()) return otherwise;
  // A single value is both ends: {5} gives 5 to 5, and {5, 9} gives 5 to 9.
  return {static_cast<float>(values.front()), static_cast<float>(values.back())};
}

}  // namespace

// The session

void NPCManager2::Init()
{
  // Also leaves `m_IsInited` false if the config is missing, so `Update` makes no customers then.
  Clear();
  const auto* game = ConfigManager::Find<Vd_gameConfig>();
  if (!game) return;
  const Vec2 times = RangeOf(game->npcCreateTimes, {}), counts = RangeOf(game->npcCounts, {});
  m_NPCMinCreateTime = static_cast<int>(times.x);
  m_NPCMaxCreateTime = static_cast<int>(times.y);
  m_NPCMinCount = static_cast<int>(counts.x);
  m_NPCMaxCount = static_cast<int>(counts.y);
  m_Index = 0;
  m_IsInited = true;
  const CallbackDelegate onSell(this, &NPCManager2::__OnSellFlower);
  // Taken off first, so that a second `Init` doesn't leave the listener registered twice.
  if (Messenger::HasListener(FlowerFinishedEvent::fFlowerFinishedEvent))
    Messenger::RemoveListener(FlowerFinishedEvent::fFlowerFinishedEvent, onSell);
  Messenger::AddListener(FlowerFinishedEvent::fFlowerFinishedEvent, onSell);
  __UpdateNextCreateTime();
}

void NPCManager2::Clear()
{
  m_IsInited = false;
  RecycleAll();
}

void NPCManager2::RecycleAll()
{
  listBuyInfo_.clear();
  m_IsNeedSpeedUp = false;
  __RecycleAllNPC();
  listTalking_.clear();
  NPCTownWays::Instance()->Clear();
  NPCTalkUIHelper::Instance()->Clear();
  FeatureAnswers::ClearPartner();
}

void NPCManager2::Update()
{
  // Runs before the checks, so ways are searched for even while no customers are made.
  NPCTownWays::Instance()->Search();
  if (!m_IsInited || !canAutoCreateNPC || m_IsTest || !Session::Available()) return;
  if (Clock::realTime >= m_NPCNextCreateTime) {
    // The time stays in the past, so a customer is tried for as soon as the guide is finished.
    if (!GuideAnswers::IsFlowerSellRelatedGuideFinished()) return;
    if (__CheckNPCCreate()) __CreateNPC(-1, {}, true, false);
    __CheckSpeedUpCreateTime();
    __UpdateNextCreateTime();
  }
  __HandleBuyGoods();
  FeatureAnswers::CheckStartPartner();
}

// New customers

bool NPCManager2::__CheckNPCCreate() const
{
  if (!Session::Available() || m_TotalNPCCount() >= m_NPCMaxCount) return false;
  const auto shop = MapCtrller::I && MapCtrller::I->IsFlowerShopAvailable()
                        ? MapCtrller::I->GetFlowerShopOnMap()
                        : Ref<FlowerShopCtrller>();
  if (!shop) return false;
  std::vector<Grid> door, open, close;
  shop->GetDoorAndOpenCloseGrids(door, open, close);
  return !open.empty();
}

void NPCManager2::__UpdateNextCreateTime()
{
  const bool areFew = m_TotalNPCCount() < m_NPCMinCount;
  // A time of 0 gets the normal pause. Afterwards it hurries if wanted or if too few are in town,
  // for instance 2 with a minimum of 3, but only while a customer could be made.
  const bool isHurry = m_NPCNextCreateTime != 0 && (m_IsNeedSpeedUp || areFew) && __CheckNPCCreate();
  const auto pause = static_cast<float>(Random::Int(m_NPCMinCreateTime, m_NPCMaxCreateTime));
  m_NPCNextCreateTime = Clock::realTime + (isHurry ? m_NPCSpeedUpCreateTime : pause);
}

Ref<NPCCtrller2> NPCManager2::__CreateNPC(int npcId, const std::optional<Grid>& startGrid,
                                          bool isInvokeBuyCallback, bool forceCheckFastWalk)
{
  // The caller's id comes first, then the one from the settings, then chance; -1 means no choice.
  if (npcId == -1) npcId = m_NextNPCDefId;
  if (npcId == -1) {
    const std::vector<int> customers = RarestCustomers();
    if (customers.empty()) return {};
    npcId = customers[static_cast<size_t>(Random::Int(0, static_cast<int>(customers.size())))];
  }
  return RunNPC(npcId, startGrid, isInvokeBuyCallback, forceCheckFastWalk);
}

// The customers of whom the fewest are in town, so that the same person isn't seen twice.
std::vector<int> NPCManager2::RarestCustomers() const
{
  std::map<std::ptrdiff_t, std::vector<int>> byNumber;
  for (const auto* row :
       ConfigManager::FindAll(&Vd_game_npcConfig::type, static_cast<int>(NPCConfigType::FlowerNPC))) {
    const auto isSame = [=](const auto& npc) { return npc->defId() == row->npcId; };
    // The map is sorted by number: with one A and neither B nor C in town, 0 holds B and C, and
    // they are returned.
    byNumber[std::ranges::count_if(listInTown_, isSame)].push_back(row->npcId);
  }
  return byNumber.empty() ? std::vector<int>() : byNumber.begin()->second;
}

Ref<NPCCtrller2> NPCManager2::RunNPC(int npcDefId, const std::optional<Grid>& startGrid,
                                     bool isInvokeBuyCallback, bool forceCheckFastWalk)
{
  const NPCConfigDataPtr data = GetNPCConfigData(npcDefId, true, static_cast<int>(NPCConfigType::FlowerNPC));
  // The object is taken only when there is data, as `__GetValidNPC` already enters it in
  // `listInTown_`.
  const auto npc = data ? __GetValidNPC(npcDefId) : Ref<NPCCtrller2>();
  if (!npc) return {};
  data->startGrid = startGrid;
  data->isInvokeBuyCallback = isInvokeBuyCallback;
  data->forceCheckFastWalk = forceCheckFastWalk;
  npc->StartState(data);
  return npc;
}

Ref<NPCCtrller2> NPCManager2::__RunNPCTest(int npcDefId)
{
  // The last test customer goes first. The data is asked for without the shop, so a test doesn't
  // need one for it.
  if (currTestNPC_ && currTestNPC_->isInTown()) currTestNPC_->LeaveTown();
  currTestNPC_ = __GetValidNPC(npcDefId);
  if (currTestNPC_)
    currTestNPC_->StartState(GetNPCConfigData(npcDefId, false, static_cast<int>(NPCConfigType::FlowerNPC)),
                             true);
  return currTestNPC_;
}

Ref<NPCCtrller2> NPCManager2::__GetValidNPC(int npcDefId)
{
  auto& hidden = dicOutOfTown_[npcDefId];
  // Objects that were destroyed in the meantime leave empty references here.
  std::erase_if(hidden, [](const auto& npc) { return !npc; });
  Ref<NPCCtrller2> npc;
  if (!hidden.empty()) {
    npc = hidden.front();
    // A customer is either here or in `listInTown_`; otherwise one object would serve two visits.
    hidden.erase(hidden.begin());
  } else if (const auto prefab = GetNPCPrefab(npcDefId)) {
    npc = prefab->Clone(object())->Get<NPCCtrller2>();
  }
  if (!npc) return {};
  npc->leaveTownCallback = {this, [this](int, const Ref<NPCCtrller2>& left) { __RecycleNPC(left); }};
  npc->object()->SetActive(true);
  listInTown_.push_back(npc);
  return npc;
}

void NPCManager2::__RecycleNPC(const Ref<NPCCtrller2>& npc)
{
  std::erase(listInTown_, npc);
  ClearBuyInfo(npc);
  npc->object()->SetActive(false);
  dicOutOfTown_[npc->defId()].push_back(npc);
}

void NPCManager2::__RecycleAllNPC()
{
  // Goes through a copy, because `__RecycleNPC` erases from `listInTown_`.
  for (const auto& npc : std::vector(listInTown_)) {
    if (npc) __RecycleNPC(npc);
  }
  listInTown_.clear();
}

NPCConfigDataPtr NPCManager2::GetNPCConfigData(int npcDefId, bool containsFlowerShopInfo, int npcConfigType)
{
  const auto shop =
      containsFlowerShopInfo && MapCtrller::I ? MapCtrller::I->GetFlowerShopThingInfo() : nullptr;
  // Null makes `RunNPC` give up, while a test, which doesn't ask for the shop, still gets data.
  if (containsFlowerShopInfo && !shop) return nullptr;
  auto data = std::make_shared<NPCConfigData>();
  data->index = m_Index;
  // Goes back to 0 before the addition could overflow; the highest index is one below the limit of
  // `int`.
  m_Index = m_Index + 1 < std::numeric_limits<int>::max() ? m_Index + 1 : 0;
  // Grows with each call for this id, so the next visit gets another number.
  data->clothes = clothes_[npcDefId]++;
  data->defId = npcDefId;
  for (const Vec2 cell : m_VerdaniaEntrance) data->verdaniaEntrance.emplace_back(cell.x, cell.y);
  data->lifeTime = m_LifeTime;
  data->idleStayTime = m_IdleStayTime;
  if (shop) {
    data->flowerShopCtrller = shop->flowerShopCtrller;
    data->shopDoors = shop->door;
  }
  const auto* row = ConfigManager::Find(&Vd_game_npcConfig::npcId, npcDefId);
  // Without a fitting row the values from the layout stand.
  if (!row || row->type != npcConfigType) return data;
  if (row->initPositions.size() >= 2) {
    data->configStartGrid = Grid(row->initPositions[0], row->initPositions[1]);
    // The configured cell replaces the entrances from the layout, so it is the only one left.
    data->verdaniaEntrance = {*data->configStartGrid};
  }
  data->lifeTime = RangeOf(row->keepTimes, data->lifeTime);
  data->idleStayTime = RangeOf(row->idleTimes, data->idleStayTime);
  data->talkingTxt = row->tags;
  data->npcName = row->name;
  return data;
}

// People in the town

bool NPCManager2::IsGridAvaliable(int x, int y) const
{
  // A customer without a cell blocks nothing, as an empty optional equals no grid.
  return std::none_of(listInTown_.begin(), listInTown_.end(),
                      [&](const auto& npc) { return npc && npc->currentGrid() == Grid(x, y); });
}

bool NPCManager2::IsAreaGridAvaliable(const std::optional<Grid>& start, const std::optional<Grid>& end) const
{
  // A missing corner makes the area count as taken; both corners belong to it.
  return start && end && std::none_of(listInTown_.begin(), listInTown_.end(), [&](const auto& npc) {
           return npc && npc->currentGrid() && *start <= *npc->currentGrid() && *npc->currentGrid() <= *end;
         });
}

std::vector<Ref<NPCCtrller2>> NPCManager2::GetIdleNPCAt(const std::optional<Grid>& pos) const
{
  std::vector<Ref<NPCCtrller2>> idle;
  for (const auto& npc : listInTown_) {
    // Without the check for `pos`, an empty one would match customers who have no cell.
    if (pos && npc->currentGrid() == pos && npc->animStateType() == NPCAnimStateType::Idle)
      idle.push_back(npc);
  }
  return idle;
}

bool NPCManager2::NPCStartTalking(NPCBase* npc)
{
  if (!npc || !mayAnotherTalk()) return false;
  // An accepted customer keeps its place in the list until `NPCStopTalking` or `RecycleAll`.
  listTalking_.push_back(npc);
  return true;
}

void NPCManager2::NPCStopTalking(NPCBase* npc)
{
  // Removes each entry of this customer and does nothing if there is none, so a repeated call
  // changes nothing.
  std::erase(listTalking_, npc);
}
