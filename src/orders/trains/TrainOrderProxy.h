#pragma once

#include <map>

#include "config/data/orders.h"
#include "core/news/Proxy.h"
#include "net/records/orders.h"
#include "orders/trains/TrainOrderInfo.h"

// The trains of a town, by the ids of their boards.
class TrainOrderProxy : public Proxy<TrainOrderProxy>, public IProxy {
 public:
  // The trains when the town was entered. None without an order.
  TrainOrderInfoPtr NormalTrainInfo, LuxuryTrainInfo;
  // False while the server is asked for a new order.
  bool CanNormalFlush = true, CanLuxuryFlush = true;

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  // Reads a new record and replaces the old train. None when the train isn't in the table.
  TrainOrderInfoPtr ParseOrderInfo(const std::shared_ptr<Vo::OrderTrain>& data);
  // With `createNew` it makes an empty train when there is none. None only when there is no such board.
  TrainOrderInfoPtr GetTrainOrderInfoByBoardId(int boardId, bool createNew);
  static const Vd_order_boardConfig* BoardOf(int orderType);

 private:
  std::map<int, TrainOrderInfoPtr> m_Dic;
};
