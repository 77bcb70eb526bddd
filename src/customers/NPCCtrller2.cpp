/*
 * Leads a customer through a visit in three linked states: entering, shopping and leaving. `Awake`
 * prepares the states, animation players and tap handlers. `StartState` then resets the visit,
 * builds the way to the shop door and starts the states, which `Update` drives. The goods to buy
 * decide the walking speed, so it is checked again whenever goods change. `OnDisable` ends the
 * talking and the walking pause and closes a door left open. The current cell and the position
 * together give the drawing order.
 */
#include "customers/NPCCtrller2.h"

#include <algorithm>
#include <limits>

#include "core/grid/MapMath.h"
#include "core/news/Messenger.h"
#include "customers/NPCEnterTownState.h"
#include "customers/NPCLeaveTownState.h"
#include "customers/NPCManager2.h"
#include "customers/NPCShoppingState.h"
#include "platform/base/Clock.h"
#include "platform/base/Random.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "platform/widgets/Ui.h"
#include "render/ThingDepth.h"
#include "render/ThingDepthManager.h"
#include "shop/FlowerShopCtrller.h"
#include "shop/FlowerShopOpenDoorEvent.h"
#include "ui/drag/tk2dUIItemWrapper.h"

REFLECT_RECORD(NPCStateAnimMap, stateType, anim, skin, isPauseWalking, turnType)
REFLECT_RECORD(NPCAnimDataInfo, isTurnBack, skeletonDataAsset)
REFLECT(NPCCtrller2, NPCBase, m_AnimPlayer, m_BackAnimPlayer, m_ListAnimData, m_ListStateAnimMap, m_WalkSpeed,
        m_FastWalkScale, m_StartState, m_FlowerSlot, m_FrontPackageSlot, m_BackPackageSlot)

void NPCCtrller2::Awake()
{
  m_StateCtrller.UnregisterAllState();
  m_StateCtrller.RegisterState(std::make_unique<NPCEnterTownState>(this));
  m_StateCtrller.RegisterState(std::make_unique<NPCShoppingState>(this));
  m_StateCtrller.RegisterState(std::make_unique<NPCLeaveTownState>(this));
  m_StateCtrller.LinkState(NPCStateType::Enter, NPCStateType::Shopping);
  m_StateCtrller.LinkState(NPCStateType::Shopping, NPCStateType::Leave);
  // Players that are already set are kept; the names of the child objects only fill the gaps.
  for (const auto& player : object()->GetInChildren<SkeletonAnimationPlayer>()) {
    if (!m_AnimPlayer && player->object()->name == "animator") m_AnimPlayer = player;
    if (!m_BackAnimPlayer && player->object()->name == "back_animator") m_BackAnimPlayer = player;
  }
  if (!m_GOPosRoot && m_AnimPlayer) m_GOPosRoot = m_AnimPlayer->object();
  for (const auto& player : AllPlayers()) {
    // Each player needs one, as `OnDisable` uses it without a null check.
    if (!player->object()->Get<SkeletonAnimSlotRegionChanger>())
      player->object()->Add<SkeletonAnimSlotRegionChanger>();
  }
  if (m_Btn) {
    tk2dUIItemWrapper::AddDown(m_Btn, {this, &NPCCtrller2::OnPressed});
    tk2dUIItemWrapper::AddClick(m_Btn, {this, &NPCCtrller2::OnTapped});
  }
  FillGoodsSlots();
}

void NPCCtrller2::Update()
{
  m_StateCtrller.Update();
  // Else a tap is for what is behind the customer, but not the second half of a double tap.
  const bool mayBeSecond = m_IsWalkingPause && (Input::Released() || Ui::IsDoubleTap());
  if (m_Btn) m_Btn->SetActive(StopsAtTap() || mayBeSecond);
}

void NPCCtrller2::OnEnable()
{
  ThingDepthManager::Instance()->AddMovingThing(this, true);
}

void NPCCtrller2::OnDisable()
{
  ThingDepthManager::Instance()->DelThing(this);
  NPCBase::OnDisable();
  _StopPauseWalking();
  // Does nothing unless this customer has opened the door.
  CloseDoor();
  for (const auto& player : AllPlayers())
    player->object()->Get<SkeletonAnimSlotRegionChanger>()->ClearCache();
}

// A visit

void NPCCtrller2::StartState(const NPCConfigDataPtr& configData, bool onlyForTest)
{
  m_ConfigData = configData;
  m_IsInTown = true;
  m_IsInShop = false;
  const Vec2 stay = configData ? configData->lifeTime : Vec2();
  // A random moment within the configured range: with 20 to 30 seconds, a visit that starts at 100
  // ends its stay between 120 and 130. Without settings the time is up at once.
  m_LeaveTownTime = Clock::realTime + Random::Float(stay.x, stay.y);
  LoadAnimationData();
  Dress(configData ? configData->clothes : 0);
  RotateByDirInfo({});
  StartRoutine(Fade(true));
  // For a test the customer just idles: no path is built, no state starts, and the time to leave
  // is out of reach.
  if (onlyForTest) {
    m_LeaveTownTime = std::numeric_limits<float>::max();
    return Idle(false);
  }
  _BuildListShopPath();
  const auto startGrid = configData ? configData->startGrid : std::nullopt;
  // The cell is set before the states start, so that the first state already finds it.
  if (startGrid) SetCurrentGrid(startGrid);
  m_StateCtrller.Start(m_StartState, startGrid);
  CheckFastWalk();
}

void NPCCtrller2::LeaveTown()
{
  m_IsInTown = m_IsInShop = false;
  SetOwnGoods(nullptr);
  // Called last, when the flags and the goods are already cleared.
  leaveTownCallback(defId(), this);
}

bool NPCCtrller2::isLeavingShop() const
{
  // Without a current state, the customer counts as leaving too.
  const NPCState* state = m_StateCtrller.currState();
  return !state || state->state() == NPCStateType::Leave;
}

void NPCCtrller2::SetBuyInfo(const NPCBuyInfoPtr& buyInfo)
{
  m_BuyInfo = buyInfo;
  CheckFastWalk();
}

void NPCCtrller2::SetOwnGoods(const NPCBuyInfoPtr& ownGoods)
{
  m_OwnGoods = ownGoods;
  CheckFastWalk();
}

void NPCCtrller2::CheckFastWalk()
{
  const bool mayBeFast = m_ConfigData && m_ConfigData->forceCheckFastWalk;
  // If neither the settings nor the manager allow fast walking, the present speed stays as it is.
  if (!mayBeFast && !NPCManager2::Instance()->checkNPCFastWalk()) return;
  m_CurrFastWalkScale = m_BuyInfo ? m_FastWalkScale : 1;
  // The animations get the same factor as the walk, for both the front and the back view.
  for (const auto& player : AllPlayers()) player->skeletonAnimation->timeScale = m_CurrFastWalkScale;
}

// The way to the shop

std::optional<Grid> NPCCtrller2::selectedDoorGrid() const
{
  if (m_ListShopPath.empty()) return {};
  return m_ListShopPath.back();
}

// Collects the points in walking order: a random entrance, the crossing, perhaps a corner, and the
// door. Without settings the path stays empty.
void NPCCtrller2::_BuildListShopPath()
{
  m_ListShopPath.clear();
  if (!m_ConfigData) return;
  const std::vector<Grid>& entrances = m_ConfigData->verdaniaEntrance;
  if (!entrances.empty())
    m_ListShopPath.push_back(
        entrances[static_cast<size_t>(Random::Int(0, static_cast<int>(entrances.size())))]);
  const auto crossing = m_ConfigData->crossingPoint;
  // A crossing that is also an entrance is left out, or the customer could be sent by way of
  // another entrance.
  if (crossing && std::find(entrances.begin(), entrances.end(), *crossing) == entrances.end())
    m_ListShopPath.push_back(*crossing);
  // `AddDoor` reads two cells, so it needs at least that many.
  if (m_ConfigData->shopDoors.size() >= 2) AddDoor(m_ConfigData->shopDoors);
}

// Finds the door point between two cells and the places outside and inside it. For cells (10, 4)
// and (10, 6), the door lies at y = 4 + 0.7 * 2 = 5.4.
void NPCCtrller2::AddDoor(const std::vector<Grid>& doors)
{
  constexpr float part = 0.7f;  // how far the door lies between its two cells, from 0 to 1
  const auto between = [](float from, float to) { return from + part * (to - from); };
  Grid door(between(doors[0].SingleX(), doors[1].SingleX()), between(doors[0].SingleY(), doors[1].SingleY()));
  const auto& shop = m_ConfigData->flowerShopCtrller;
  if (shop && shop->GetDoorOrWallOrient(door) == PutItemOrient::East) {
    m_OutdoorOpenPos = {door.SingleX(), door.SingleY() + 3};
    m_InnerdoorOpenPos = {door.X(), door.Y() - 1};
  } else {
    // The door is moved first, as both places are derived from it: x = 10 becomes 11, and the
    // outer place is at x = 11, two cells down in y. A missing shop is handled here too.
    door = {door.SingleX() + 1, door.SingleY()};
    m_OutdoorOpenPos = {door.SingleX(), door.SingleY() - 2};
    m_InnerdoorOpenPos = {door.X() - 2, door.Y()};
  }
  // Makes up for a fraction that `Y()` cuts off. If it gives 5 for 5.4, the inner place moves up
  // by one.
  if (door.SingleY() > static_cast<float>(door.Y())) m_InnerdoorOpenPos.SetY(m_InnerdoorOpenPos.Y() + 1);
  // Add a corner, so that the way follows the streets.
  if (!m_ListShopPath.empty() && m_ListShopPath.front().Y() != door.Y())
    m_ListShopPath.emplace_back(door.X(), m_ListShopPath.front().Y());
  // The door must come last, because `selectedDoorGrid` returns the end of the path.
  m_ListShopPath.push_back(door);
}

void NPCCtrller2::OpenDoor()
{
  // The flag pairs the messages: repeated calls send one opening, and then one closing.
  if (!std::exchange(hasOpenedDoor_, true)) Messenger::Broadcast(FlowerShopOpenDoorEvent::OpenDoor);
}

void NPCCtrller2::CloseDoor()
{
  if (std::exchange(hasOpenedDoor_, false)) Messenger::Broadcast(FlowerShopOpenDoorEvent::CloseDoor);
}

void NPCCtrller2::Place(const Grid& cell)
{
  // The position and the current cell change together, since `priority` measures the distance
  // between them.
  const float depth = ThingDepthWrap::GridDepth(cell, PutItemLayer::Building, 1);
  object()->SetPosition({cell.SinglePosition(), depth});
  SetCurrentGrid(cell);
}

// The drawing order

int NPCCtrller2::priority() const
{
  // The height above the cell, limited to 0.64 either way, gives a level from 30 at the bottom to
  // 20 at the top.
  constexpr float reach = 0.64f, highest = 30, lowest = 20;  // a lower place on the screen is drawn in front
  const float cell = sGrid() ? sGrid()->Position().y : 0;
  const float above = std::clamp(object()->position().y - cell, -reach, reach);
  const int level = static_cast<int>(Lerp(highest, lowest, (above + reach) / (2 * reach)));
  const int index = m_ConfigData ? m_ConfigData->index % 10 : 0;
  // The level comes first, then the id, then the index, so that customers at the same height keep
  // a steady order. In the middle of the cell, id 123 and index 7 give 25000 + 230 + 7 = 25237.
  // For ids and indexes from 0 on, the lower part is at most 999 and can't reach the next level.
  return level * 1000 + 10 * (defId() % 100) + index;
}

std::optional<Grid> NPCCtrller2::sGrid() const
{
  // The cell (-1, -1) stands for an unknown one; then the cell is worked out from the position.
  const bool isKnown = m_CurrGrid && !(*m_CurrGrid == Grid(-1, -1));
  return isKnown ? m_CurrGrid : MapMath::WorldPosToGrid(object()->position());
}
