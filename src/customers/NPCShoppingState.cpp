/*
 * Takes a customer through the door, from place to place in the shop and out again. `Run` repeats
 * `Look` until something was bought or the time is over, then `_ExitShop` tries to leave. If a
 * purchase turns up on the way out, `Run` starts looking around again. `_GetNextPoint` chooses a
 * goal, `_Walk` finds the way and leaves its outcome in `result_`, which the callers read right
 * after it. The map has to be brought up to date by `_GetCurrentMapData` before goals are chosen.
 */
#include "customers/NPCShoppingState.h"

#include <cstdlib>
#include <limits>

#include "customers/NPCCtrller2.h"
#include "customers/NPCManager2.h"
#include "map/ground/MapCtrller.h"
#include "platform/base/Clock.h"
#include "platform/base/Random.h"
#include "shop/FlowerShopThingInfo.h"

namespace {

int Distance(const Grid& a, const Grid& b)
{
  return std::abs(a.X() - b.X()) + std::abs(a.Y() - b.Y());
}

}  // namespace

Routine NPCShoppingState::Run(std::optional<Grid>)
{
  co_await _EnterShopWalk();
  bool isInside = m_PathCtrller.hasArrived();
  for (;;) {
    npcCtrller->SetIsInShop(isInside);
    // Who didn't get through the door skips the loop and goes straight to the exit.
    hasBought_ = !isInside;
    // A customer with a purchase stays after the time is over, until it is made or withdrawn.
    while (!hasBought_ && (Clock::realTime < npcCtrller->leaveTownTime() || npcCtrller->buyInfo())) {
      co_await Look();
      // `Look` may return without waiting. This wait lets the game go on between two tries.
      co_await Frame();
    }
    npcCtrller->SetIsInShop(false);
    co_await _ExitShop();
    if (mayLeave_ || !npcCtrller->buyInfo()) co_return stateCtrller->NextState();
    isInside = true;  // there is something to buy after all, so go back
  }
}

// Entering and leaving the shop

Routine NPCShoppingState::_EnterShopWalk()
{
  m_PathCtrller.SetRoutines({*npcCtrller->currentGrid(), npcCtrller->innerDoorOpenPos()});
  co_await m_PathCtrller.RunCoroutine(true, {this, &NPCShoppingState::OnEnterGrid});
  // Also closed here, because `OnEnterGrid` is called on a change of cell and not for someone who
  // already stood on the inner cell.
  if (m_PathCtrller.hasArrived()) npcCtrller->CloseDoor();
}

void NPCShoppingState::OnEnterGrid(const Grid&, const Grid& to)
{
  if (to == npcCtrller->innerDoorOpenPos()) npcCtrller->CloseDoor();
}

void NPCShoppingState::OnExitGrid(const Grid&, const Grid& to)
{
  if (to == npcCtrller->innerDoorOpenPos()) npcCtrller->OpenDoor();
}

Routine NPCShoppingState::_ExitShop()
{
  constexpr double patience = 60;  // seconds; then give up, even if the way out is blocked
  const double end = Clock::realTime + patience;
  const Grid entry = npcCtrller->innerDoorOpenPos();
  for (mayLeave_ = true;;) {
    const bool isInside = _GetCurrentMapData() && m_MapDataCache.Contains(*npcCtrller->currentGrid());
    if (!isInside) co_return;
    if (npcCtrller->currentGrid()->X() > entry.X()) break;  // in the door already
    // A purchase came in on the way out. `mayLeave_` tells `Run` to go back instead of on to the
    // next state.
    if (npcCtrller->buyInfo() && !npcCtrller->ownGoods()) {
      mayLeave_ = false;
      co_return;
    }
    co_await _Walk(entry);
    if (result_ == Result::Arrived) break;
    // The door is blocked: walk to another place and try again.
    co_await _Walk(_GetNextPoint(true));
    co_await npcCtrller->IdleCoroutine(false);
    // Checked after a failed try, so a walk under way isn't cut short. `mayLeave_` is still true
    // here, so `Run` goes on to the next state even from inside the shop.
    if (Clock::realTime > end) co_return;
    co_await Frame();
  }
  co_await WalkToDoor();
}

Routine NPCShoppingState::WalkToDoor()
{
  npcCtrller->OpenDoor();
  npcCtrller->UpdateWalkState();
  if (const auto door = npcCtrller->selectedDoorGrid()) {
    m_PathCtrller.SetRoutines({*door});
    // The list holds just the door, not the customer's own cell. With `true` this walk would count
    // as arrived without a step.
    co_await m_PathCtrller.RunCoroutine(false);
  }
}

// Looking around

Routine NPCShoppingState::Look()
{
  // Kept from before the walk. A purchase that comes in on the way has its stand elsewhere, so
  // arriving here mustn't complete it.
  const NPCBuyInfoPtr wanted = npcCtrller->buyInfo();
  _GetCurrentMapData();
  co_await _Walk(_GetNextPoint(true));
  if (wanted && result_ == Result::Arrived) {
    co_await _BuyFlower();
    hasBought_ = true;
    co_return;
  }
  if (npcCtrller->buyInfo()) co_return;  // the next call walks to that stand
  const bool isCrowded = !NPCManager2::Instance()->GetIdleNPCAt(npcCtrller->currentGrid()).empty();
  if (isCrowded) {
    // Without a purchase in mind this picks a random cell, to get away from the people standing
    // here.
    co_await _Walk(_GetNextPoint(false));
  }
  if (npcCtrller->buyInfo()) co_return;
  co_await npcCtrller->IdleCoroutine(false);
}

Routine NPCShoppingState::_Walk(std::optional<Grid> goal)
{
  result_ = Result::NoWay;
  if (!_GetCurrentMapData() || !goal) co_return;
  const std::vector<Grid> way = m_PathFinder.GetListRoutines(*npcCtrller->currentGrid(), *goal);
  if (way.empty()) co_return;
  result_ = Result::Arrived;
  // The customer is already there, which counts as arrived without starting to walk.
  if (way.size() == 1) co_return;
  npcCtrller->UpdateWalkState();
  m_PathCtrller.SetRoutines(way);
  co_await m_PathCtrller.RunCoroutine(true, {this, &NPCShoppingState::OnExitGrid});
  if (!m_PathCtrller.hasArrived()) result_ = Result::Missed;
}

std::optional<Grid> NPCShoppingState::_GetNextPoint(bool canBuyGoods)
{
  // Only cells that can be reached. For a purchase, take the one that is nearest to the stand.
  const std::vector<int>& reached = m_PathFinder.Reach(*npcCtrller->currentGrid());
  if (reached.empty()) return {};
  const auto stand = canBuyGoods ? StandGrid() : std::nullopt;
  if (!stand) {
    const int one = Random::Int(0, static_cast<int>(reached.size()));
    return m_MapDataCache.CellAt(reached[static_cast<size_t>(one)]);
  }
  Grid best;
  int least = std::numeric_limits<int>::max();
  for (const int index : reached) {  // sorted by the distance from the customer
    const Grid cell = m_MapDataCache.CellAt(index);
    const int distance = Distance(cell, *stand);
    // On equal distance the earlier cell stays, which is the one with fewer steps. Of two cells
    // right beside the stand, the customer takes the one reached first.
    if (distance >= least) continue;
    best = cell;
    least = distance;
  }
  return best;
}

bool NPCShoppingState::_GetCurrentMapData()
{
  const auto shop = MapCtrller::I ? MapCtrller::I->GetFlowerShopThingInfoCache() : nullptr;
  if (!shop) return false;
  // The map is rebuilt when the shop's info is another object. Since `shop_` keeps the old one
  // alive, a new one can't have the same address.
  if (shop == shop_) return true;
  shop_ = shop;
  m_MapDataCache.Reset(shop->startGrid, shop->stopGrid);
  for (const Grid& cell : shop->validGrids) m_MapDataCache.Set(cell, 1);
  m_PathFinder.InitMapData(m_MapDataCache);
  return true;
}

std::vector<Grid> NPCShoppingState::m_ValidGridsCache() const
{
  return shop_ ? shop_->validGrids : std::vector<Grid>();
}

// Buying

std::optional<Grid> NPCShoppingState::StandGrid() const
{
  const NPCBuyInfoPtr buy = npcCtrller->buyInfo();
  if (!buy || !buy->fsGrid || !shop_) return {};
  // The stand may have been moved, so look for the nearest one of this kind.
  std::optional<Grid> place;
  for (const auto& thing : shop_->things) {
    if (thing->DefID != buy->fsDefId) continue;
    // For a purchase made at (5, 5) and stands of this kind at (6, 5) and (9, 5), the distances
    // are 1 and 4, so the first is taken. If none is left, the recorded cell is used.
    if (!place || Distance(thing->Start, *buy->fsGrid) < Distance(*place, *buy->fsGrid)) place = thing->Start;
  }
  return place ? place : buy->fsGrid;
}

Routine NPCShoppingState::_BuyFlower()
{
  npcCtrller->SetAnimStateType(NPCAnimStateType::Idle);
  const NPCBuyInfoPtr wanted = npcCtrller->buyInfo();
  if (wanted) {
    if (const auto stand = StandGrid())
      npcCtrller->RotateByDir(Vec3(stand->Position() - npcCtrller->currentGrid()->Position()));
    const NPCStateAnimMap* purchase = npcCtrller->GetAnimByStateType(NPCAnimStateType::Purchase);
    if (purchase && npcCtrller->animPlayer()) {
      npcCtrller->SetAnimStateType(NPCAnimStateType::Purchase);
      co_await npcCtrller->animPlayer()->PlayCoroutine(purchase->anim, 1, true, purchase->skin);
    }
  }
  // The stand may have been emptied during the animation. Then the customer gets nothing.
  const NPCBuyInfoPtr bought = npcCtrller->buyInfo();
  // Set before the purchase is cleared, so the customer never seems free for another one in
  // between. `Run` ends the visit even if nothing was left to buy.
  npcCtrller->SetOwnGoods(bought);
  npcCtrller->UpdateWalkState();
  npcCtrller->SetBuyInfo(nullptr);
  if (!bought || !npcCtrller->isInvokeBuyCallback()) co_return;
  // Called last, when the customer already has the goods and no longer the purchase. `bought`
  // keeps the callback alive after the customer has let go of it.
  Guard(typeid(NPCShoppingState), bought->callback);
}
