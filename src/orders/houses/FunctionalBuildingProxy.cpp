/*
 * Holds the order of each house, the friendship records and today's delivery counts, and answers
 * questions about them. `Init` fills all four maps from the login answer, and the other setters
 * then change single entries. Order and house objects are built anew at each call. A house object
 * leads back to the shared friendship record, while an order object keeps the values it was built
 * with. The limit and price of orders are worked out from the counts and the game's constants
 * whenever they are asked for.
 */
#include "orders/houses/FunctionalBuildingProxy.h"

#include "config/ConfigManager.h"
#include "config/data/constants.h"
#include "core/news/SessionParts.h"
#include "core/time/DateTimeExtend.h"
#include "core/time/ServerTime.h"
#include "items/town/DataUtility.h"
#include "items/town/FeatureAnswers.h"
#include "net/GameInitAck.h"
#include "platform/base/Json.h"
#include "platform/base/Text.h"

REGISTER SessionParts::Holder(HolderPlace::FunctionalBuilding,
                              [] { return FunctionalBuildingProxy::Automatic(); });
REGISTER FeatureAnswers::Answer(FeatureAnswers::AddFriendshipExp, [](int friendshipId, int exp) {
  FunctionalBuildingProxy::Instance()->AddFriendshipExp(friendshipId, exp);
});

// Whole maps are assigned, so nothing from an earlier login remains. A missing count entry gives
// an empty map, which reads as zero for each kind.
void FunctionalBuildingProxy::Init(const GameInitAck& ack)
{
  m_DicUserAllOrders = ack.orderList;
  m_DicAllBuildingFriendship = ack.orderBuildingFriendshipList;
  m_DicFinishedOrderCount = Read(ack, "12");
  m_DicFinishedOrderResetCount = Read(ack, "113");
}

// An entry without counts is "" or "[]".
FunctionalBuildingProxy::Counts FunctionalBuildingProxy::Read(const GameInitAck& ack, const char* entry)
{
  Counts counts;
  const auto* info = ack.profileInfoList.Get(entry);
  // Both the entry and the pointer in it may be missing. Text that isn't a JSON object ends in
  // empty counts too.
  const auto json = info && *info ? Json::Parse((*info)->info) : std::nullopt;
  if (!json || !json->isObject()) return counts;
  for (const auto& [type, count] : json->members()) {
    const auto number = Text::ToNumber<int>(type);
    // A count may come as text or as a number: {"3":"2"} and {"3":2} both give 2 for kind 3. A
    // pair that can't be read is skipped without losing the others.
    const auto times = Text::ToNumber<int>(count.isText() ? count.text() : count.ToText());
    if (number && times) counts[*number] = *times;
  }
  return counts;
}

int FunctionalBuildingProxy::Of(const Counts& counts, int orderType)
{
  // Searches instead of using `[]`, which would add an entry and can't be used on a const map.
  const auto found = counts.find(orderType);
  return found == counts.end() ? 0 : found->second;
}

std::shared_ptr<Vo::Order> FunctionalBuildingProxy::GetUserOrderByOrderType(int orderType) const
{
  const auto* order = m_DicUserAllOrders.Get(orderType);
  return order ? *order : nullptr;
}

void FunctionalBuildingProxy::RefreshOrderInfo(const std::shared_ptr<Vo::Order>& order)
{
  // The position of a house's order is also its kind, so `GetUserOrderByOrderType` finds it by
  // this key. The order must not be null. Order objects made before this call keep the old values.
  m_DicUserAllOrders[order->position] = order;
}

std::shared_ptr<Vo::OrderBuildingFriendship> FunctionalBuildingProxy::GetBuildingFriendship(
    int friendshipId) const
{
  const auto* friendship = m_DicAllBuildingFriendship.Get(friendshipId);
  return friendship ? *friendship : nullptr;
}

// Changes the shared record through a temporary house object. Points are a running total and
// aren't used up by a new level. If levels 2, 3 and 4 need 100, 250 and 500 points, a friend at
// level 1 with 90 points who gets 200 has 290 and rises to level 3 at once. At the highest level
// the points still grow.
void FunctionalBuildingProxy::AddFriendshipExp(int friendshipId, int points)
{
  const auto info = GetInfoByFriendshipId(friendshipId);
  const auto& record = info->data();
  if (!record) return;
  record->friendshipExp += points;
  while (record->friendshipLevel < info->GetMaxFriendshipLevel() &&
         record->friendshipExp >= info->GetFriendshipMax(record->friendshipLevel + 1))
    record->friendshipLevel++;
}

FunctionalBuildingInfoPtr FunctionalBuildingProxy::GetFunctionalBuildingInfo(int buildingDefId) const
{
  const auto info = std::make_shared<FunctionalBuildingInfo>();
  info->InitConfig(buildingDefId);
  return info;
}

FunctionalBuildingInfoPtr FunctionalBuildingProxy::GetInfoByFriendshipId(int friendshipId) const
{
  const auto info = std::make_shared<FunctionalBuildingInfo>();
  info->InitWithFriendshipId(friendshipId);
  return info;
}

std::shared_ptr<FunctionalBuildingOrderInfo> FunctionalBuildingProxy::GetFunctionBuildingOrderInfo(
    int orderType) const
{
  const auto order = GetUserOrderByOrderType(orderType);
  if (!order) return nullptr;
  return std::make_shared<FunctionalBuildingOrderInfo>(
      order->orderId, order->position, DataUtility::ConvertToEntityList(order->target),
      DataUtility::ConvertToEntityList(order->reward), DataUtility::ConvertToEntityList(order->extraDrop),
      order->cooldown);
}

int FunctionalBuildingProxy::GetCountUpperLimit(int orderType) const
{
  const auto* constants = ConfigManager::Find<Vd_gameConfig>();
  if (!constants) return 0;
  for (const auto& limit : constants->specialOrderDailyLimits) {
    // The constants keep the kind as text. A kind without a row has the limit 0, which
    // `IsReachCountUpperLimit` takes as no limit.
    if (limit.type == std::to_string(orderType)) return limit.value;
  }
  return 0;
}

bool FunctionalBuildingProxy::IsReachCountUpperLimit(int orderType) const
{
  const int finished = GetCurrentOrderFinishCount(orderType), limit = GetCountUpperLimit(orderType);
  // Also keeps the division below from a limit of zero.
  if (finished <= 0 || limit <= 0) return false;
  // Each full round of orders needs one paid reset. With a limit of 10, the 10th delivery stops
  // the player while there are 0 resets (0 < 1). One reset opens the next round (1 < 1 is false),
  // and the 20th delivery stops the player again (1 < 2).
  return finished % limit == 0 && GetCurrentOrderFinishResetCount(orderType) < finished / limit;
}

// The price depends on how often the player has paid today. The last row up to that number counts.
int FunctionalBuildingProxy::GetCostForOrderResetCount(int orderType) const
{
  const auto* constants = ConfigManager::Find<Vd_gameConfig>();
  int price = 0;
  if (!constants) return price;
  const int next = GetCurrentOrderFinishResetCount(orderType) + 1;
  for (const auto& row : constants->specialOrderDailyResetPrices) {
    const auto time = Text::ToNumber<int>(row.time);
    // Rows must be sorted by rising `time`, as a later match replaces an earlier one. With rows
    // for 1 at 10 and for 3 at 20, the second payment costs 10 and the third and later ones 20.
    if (time && *time <= next) price = row.price;
  }
  return price;
}

int FunctionalBuildingProxy::NextDay()
{
  constexpr int day = 86400;
  return DateTimeExtend::BeginOfDay(ServerTime::Now()) + day;
}
