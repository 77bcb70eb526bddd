/*
 * Works out what an order on the board shows: its waiting time, whether the goods are there, its
 * bonus and the price to end the wait. The board keeps the orders sorted by position, and each
 * order asks its board for the settings and the number of finished orders. If `boardInfo` gives
 * null, the order has no bonus and costs nothing.
 */
#include "orders/letters/OrderBoardInfo.h"

#include <algorithm>
#include <cmath>

#include "core/time/ServerTime.h"
#include "items/goods/GemSpeedupProxy.h"

namespace {

void SortById(EntityList& entities)
{
  // Entries with the same id keep the order in which they came.
  std::stable_sort(entities.begin(), entities.end(),
                   [](const EntityData& a, const EntityData& b) { return a.entityId < b.entityId; });
}

}  // namespace

NormalOrderInfo::NormalOrderInfo(const Vd_orderConfig* config, const OrderBoardInfoPtr& board,
                                 EntityList materials, EntityList reward, int coolDown)
    : orderConfig(config),
      needMaterialEntitys(std::move(materials)),
      serverCompleteRewardEntitys(std::move(reward)),
      coolDown(coolDown),
      board_(board)
{
  SortById(needMaterialEntitys);
  SortById(serverCompleteRewardEntitys);
}

int NormalOrderInfo::SecondsToRest() const
{
  // A time that has passed would give a negative number, so it becomes 0.
  return std::max(ServerTime::Until(coolDown), 0);
}

bool NormalOrderInfo::isMaterialFull() const
{
  // An order without materials counts as full, but none does while its place waits.
  return !isCoolDown() && std::all_of(needMaterialEntitys.begin(), needMaterialEntitys.end(),
                                      [](const EntityData& material) { return material.bOk(); });
}

int NormalOrderInfo::BonusProgress() const
{
  const auto info = boardInfo();
  const int cycle = info ? info->boardConfig->orderUpgradeCount : 0;
  // The cycle has one step more than `orderUpgradeCount`. With 4, the progress runs 0, 1, 2, 3, 4
  // and then starts again at 0, so the bonus falls on the order after 4, 9 or 14 finished ones.
  return cycle < 1 ? 0 : info->FinishedOrderNum % (cycle + 1);
}

bool NormalOrderInfo::isBonusNow() const
{
  const auto info = boardInfo();
  return info && BonusProgress() == info->boardConfig->orderUpgradeCount;
}

double NormalOrderInfo::orderBonusRate() const
{
  const auto info = boardInfo();
  // `info` needs no check of its own, as `isBonusNow` is false without a board.
  return isBonusNow() ? info->boardConfig->orderBonusRate : 1;
}

EntityList NormalOrderInfo::clientCompleteRewardEntitys() const
{
  constexpr double hardlyMore = 1.001;
  const double rate = orderBonusRate();
  EntityList rewards = serverCompleteRewardEntitys;
  // Leaves the amounts alone when there is no real bonus, since rounding up could add one. With a
  // real one, 3 pieces at a rate of 1.5 give 4.5 and become 5.
  if (rate <= hardlyMore) return rewards;
  // Round as a float: in double precision 1.1 times 10 is slightly more than 11 and would become 12.
  for (EntityData& reward : rewards)
    reward.count = static_cast<int>(std::ceil(static_cast<float>(reward.count * rate)));
  return rewards;
}

int NormalOrderInfo::coolCost() const
{
  const auto info = boardInfo();
  return info ? info->speedUpConfig->GetCost(SecondsToRest()) : 0;
}

EntityData NormalOrderInfo::coolCostEntity() const
{
  const auto info = boardInfo();
  return info ? info->speedUpConfig->GetCostEntity(SecondsToRest()) : EntityData();
}

OrderBoardInfo::OrderBoardInfo(const Vd_order_boardConfig* tboardconfig, const Vd_game_speedupConfig* speedup)
    : boardConfig(tboardconfig), speedUpConfig(std::make_shared<SpeedupConfigInfo>(speedup))
{
}

NormalOrderInfoPtr OrderBoardInfo::At(int position) const
{
  const auto found = std::find_if(orders.begin(), orders.end(),
                                  [=](const auto& order) { return order->position() == position; });
  return found == orders.end() ? nullptr : *found;
}

void OrderBoardInfo::Put(const NormalOrderInfoPtr& order)
{
  // Removes the old order of this place first, so that a position occurs once. The new one then
  // goes before the first higher position: 3 lands between 2 and 4, and the highest goes to the
  // end.
  std::erase_if(orders, [&](const auto& other) { return other->position() == order->position(); });
  const auto next = std::find_if(orders.begin(), orders.end(),
                                 [&](const auto& other) { return other->position() > order->position(); });
  orders.insert(next, order);
}
