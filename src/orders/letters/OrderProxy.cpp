/*
 * Keeps the boards with their orders and follows which rewards wait for the player. Boards are
 * made on first use from the config table and live in `mBoardDic`, so callers share one object per
 * id. A reward is known in two forms: `GamingOrderReward` is the order delivered in this session,
 * and `left_` holds reward records by position. `Init` places the orders, announces them, and then
 * reads the rewards. `OnRewardTaken` removes a reward and announces what is left.
 */
#include "orders/letters/OrderProxy.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/player.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "items/town/DataUtility.h"
#include "net/GameInitAck.h"
#include "orders/letters/OrderEvent.h"
#include "platform/base/Text.h"

REGISTER SessionParts::Holder(HolderPlace::Order, [] { return OrderProxy::Automatic(); });

namespace {

bool Has(const std::vector<int>& list, int number)
{
  return std::find(list.begin(), list.end(), number) != list.end();
}

// The record that the server has of this reward.
std::shared_ptr<Vo::OrderBoardReward> RewardOf(const NormalOrderInfo& delivered)
{
  const auto record = std::make_shared<Vo::OrderBoardReward>();
  record->position = delivered.position();
  record->orderId = delivered.orderConfig->orderId;
  for (const EntityData& reward : delivered.serverCompleteRewardEntitys)
    record->reward[reward.entityId] = reward.count;
  // The order is already counted. After one that gives more, the count begins anew.
  const auto board = delivered.boardInfo();
  // The test of `FinishedOrderNum` keeps a board without finished orders from counting as one
  // whose count has just begun anew.
  record->isBonus = board && board->boardConfig->orderUpgradeCount > 0 && board->FinishedOrderNum > 0 &&
                    delivered.BonusProgress() == 0;
  return record;
}

}  // namespace

void OrderProxy::Init(const GameInitAck& ack)
{
  std::vector<int> boardIds;
  for (const auto& [key, record] : ack.orderList) {
    // Parsing also puts the order on its board, which is created if needed. Records with an
    // unknown order or place are skipped.
    const auto order = record ? ParseServerNormalOrder(*record) : nullptr;
    const auto board = order ? order->boardInfo() : nullptr;
    if (!board) continue;
    const int id = board->boardConfig->orderBoardId;
    for (const auto& [boardKey, told] : ack.orderBoardList) {
      if (!told || told->boardId != id) continue;
      board->FinishedOrderNum = told->progress;
      // Several orders can share a board, so its id is added once: three orders on board 1 give
      // {1}.
      if (!Has(boardIds, id)) boardIds.push_back(id);
    }
  }
  Messenger::Broadcast(OrderEvent::sOrderDataParseEnd, {boardIds});
  // Cleared before `ParseOrderReward`, whose events may make listeners raise the flag again.
  IsInitGameWaitClickReward = false;
  if (Session::Available()) {
    // Forget the old rewards, which may belong to another player. The server sends those that still wait.
    IsGamingGetOrderReward = IsTrackRewardArrive = false;
    GamingOrderReward = nullptr;
    InitGameOrderBoardReward = nullptr;
    left_.clear();
    ParseOrderReward(ack.orderBoardReward);
  }
  InitProfileInfo(ack.profileInfoList);
}

OrderBoardInfoPtr OrderProxy::GetBoardById(int boardId, bool bCreateNew)
{
  const auto known = mBoardDic.find(boardId);
  if (known != mBoardDic.end()) return known->second;
  const auto* row = bCreateNew ? ConfigManager::Find(&Vd_order_boardConfig::orderBoardId, boardId) : nullptr;
  if (!row) return nullptr;
  const auto* prices = ConfigManager::Find<Vd_game_speedupConfig>(
      [=](const auto& other) { return Has(row->coolDownIds, other.coolDownId); });
  return mBoardDic[boardId] = std::make_shared<OrderBoardInfo>(row, prices);
}

int OrderProxy::BuildingDefId2BoardId(int buildingDefId) const
{
  const auto* row = ConfigManager::Find<Vd_order_boardConfig>(
      [=](const auto& other) { return Has(other.buildingDefIds, buildingDefId); });
  // `GetNormalOrderDataByPosition` reads a 0 as a search by place, so a caller who must tell the
  // cases apart has to check first.
  return row ? row->orderBoardId : 0;
}

const Vd_order_boardConfig* OrderProxy::BoardWithPosition(int position)
{
  return ConfigManager::Find<Vd_order_boardConfig>(
      [=](const auto& board) { return Has(board.slotIdss, position); });
}

NormalOrderInfoPtr OrderProxy::GetNormalOrderDataByPosition(int boardId, int position)
{
  const auto* row = boardId == 0 ? BoardWithPosition(position) : nullptr;
  const auto board = GetBoardById(row ? row->orderBoardId : boardId, true);
  return board ? board->At(position) : nullptr;
}

NormalOrderInfoPtr OrderProxy::ParseServerNormalOrder(const Vo::Order& record)
{
  const auto* row = ConfigManager::Find(&Vd_orderConfig::orderId, record.orderId);
  const auto* boardRow = BoardWithPosition(record.position);
  if (!row || !boardRow) return nullptr;
  const auto board = GetBoardById(boardRow->orderBoardId, true);
  const auto order =
      std::make_shared<NormalOrderInfo>(row, board, DataUtility::ConvertToEntityList(record.target),
                                        DataUtility::ConvertToEntityList(record.reward), record.cooldown);
  board->Put(order);
  return order;
}

void OrderProxy::ParseOrderReward(const Vo::MapOf<Vo::OrderBoardReward>& records)
{
  for (const auto& [key, record] : records) {
    if (!record) continue;
    // Stored before the event, so that a listener can already get it from `WaitingReward`.
    left_[record->position] = record;
    Messenger::Broadcast(OrderEvent::InitGameHaveReward, {record});
    InitGameOrderBoardReward = record;
  }
}

std::shared_ptr<Vo::OrderBoardReward> OrderProxy::WaitingReward(int position) const
{
  if (GamingOrderReward && GamingOrderReward->position() == position) return RewardOf(*GamingOrderReward);
  const auto* left = left_.Get(position);
  // Returns a copy, so that a caller who adds the bonus doesn't change the record in `left_`.
  return left ? std::make_shared<Vo::OrderBoardReward>(**left) : nullptr;
}

void OrderProxy::OnRewardTaken(int position)
{
  const NormalOrderInfoPtr delivered = std::exchange(GamingOrderReward, nullptr);
  IsInitGameWaitClickReward = IsGamingGetOrderReward = IsTrackRewardArrive = false;
  InitGameOrderBoardReward = nullptr;
  left_.erase(position);
  // The reward of another place was taken, so the delivered one has to wait here. With a delivery
  // on place 3 and the reward of place 7 taken, 7 is removed and 3 is added.
  if (delivered && delivered->position() != position) left_[delivered->position()] = RewardOf(*delivered);
  // Hands over a copy, because `ParseOrderReward` writes to `left_` while it walks through its
  // argument.
  ParseOrderReward(Vo::MapOf<Vo::OrderBoardReward>(left_));
}

void OrderProxy::InitProfileInfo(const Vo::MapOf<Vo::ModuleProfileInfo>& profile)
{
  const auto* entry = profile.Get("111");
  // The info is a number that may stand in quotes: "2" leads to true and "0" to false. A missing
  // or unreadable entry becomes -1 and leads to false.
  const auto count = entry && *entry ? Text::ToNumber<int>(Text::Trim((*entry)->info, "\"")) : std::nullopt;
  IsFirstCompletion = count.value_or(-1) > 0;
}

bool OrderProxy::HasRewardOnTruck() const
{
  return IsInitGameWaitClickReward || (IsTrackRewardArrive && IsGamingGetOrderReward);
}

bool OrderProxy::HasSomethingToDo(const OrderBoardInfo& board) const
{
  const bool hasAll = std::any_of(board.orders.begin(), board.orders.end(),
                                  [](const auto& order) { return order->isMaterialFull(); });
  // The truck's flags come from `Instance()` and not from this object, so that part doesn't depend
  // on the given board.
  return hasAll || Instance()->HasRewardOnTruck();
}
