/*
 * Keeps one train for a board and puts a new object in its place when a new record comes. `Init`
 * reads the town's records first and then notes the two trains that have an order. These two
 * fields aren't touched by later records, so the current train has to be looked up by its board.
 */
#include "orders/trains/TrainOrderProxy.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "net/GameInitAck.h"
#include "orders/trains/TrainOrderEvent.h"

REGISTER SessionParts::Holder(HolderPlace::TrainOrder, [] { return TrainOrderProxy::Automatic(); });

void TrainOrderProxy::NewOrClear()
{
  m_Dic.clear();
  NormalTrainInfo = LuxuryTrainInfo = nullptr;
}

void TrainOrderProxy::Init(const GameInitAck& ack)
{
  for (const auto& [key, train] : ack.orderTrainList) {
    if (train) ParseOrderInfo(train);
  }
  CanNormalFlush = CanLuxuryFlush = true;
  Messenger::Broadcast(TrainOrderEvent::TrainOrderInitEnd);
  const auto known = [this](int boardId) {
    // A board without a record gets an empty train in `m_Dic` here, yet the field stays null, so
    // readers of the fields must expect null.
    const auto train = GetTrainOrderInfoByBoardId(boardId, true);
    return train && !train->isEmpty() ? train : nullptr;
  };
  NormalTrainInfo = known(OrderBoardType::normal_train_board_id);
  LuxuryTrainInfo = known(OrderBoardType::luxury_train_board_id);
}

const Vd_order_boardConfig* TrainOrderProxy::BoardOf(int orderType)
{
  return ConfigManager::Find<Vd_order_boardConfig>(
      [=](const auto& board) { return std::ranges::count(board.slotIdss, orderType) > 0; });
}

TrainOrderInfoPtr TrainOrderProxy::ParseOrderInfo(const std::shared_ptr<Vo::OrderTrain>& data)
{
  if (!data) return nullptr;
  const auto* board = BoardOf(data->orderType);
  const auto* row = ConfigManager::Find(&Vd_order_trainConfig::orderId, data->orderId);
  // An unknown board or order leaves the old train in place.
  if (!board || !row) return nullptr;
  return m_Dic[board->orderBoardId] = std::make_shared<TrainOrderInfo>(row, board, data);
}

TrainOrderInfoPtr TrainOrderProxy::GetTrainOrderInfoByBoardId(int boardId, bool createNew)
{
  const auto found = m_Dic.find(boardId);
  if (found != m_Dic.end()) return found->second;
  const auto* board = createNew ? ConfigManager::Find(&Vd_order_boardConfig::orderBoardId, boardId) : nullptr;
  if (!board) return nullptr;
  // The empty train is stored, so later calls return the same object until a record replaces it.
  return m_Dic[boardId] = std::make_shared<TrainOrderInfo>(nullptr, board, nullptr);
}
