#pragma once

#include <map>

#include "config/data/orders.h"
#include "core/Proxy.h"
#include "net/records/orders.h"
#include "orders/TrainOrderInfo.h"

// The trains of a town, each known by its board.
class TrainOrderProxy : public Proxy<TrainOrderProxy>, public IProxy {
 public:
  // As they were when the town was entered; none without an order.
  TrainOrderInfoPtr NormalTrainInfo, LuxuryTrainInfo;
  // Nobody is asking for a new order.
  bool CanNormalFlush = true, CanLuxuryFlush = true;

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  // Takes a new record, which replaces the train that was there. None when no table knows it.
  TrainOrderInfoPtr ParseOrderInfo(const std::shared_ptr<Vo::OrderTrain>& data);
  // With `createNew` an empty one stands in for a missing one, as long as there is such a board.
  TrainOrderInfoPtr GetTrainOrderInfoByBoardId(int boardId, bool createNew);
  static const Vd_order_boardConfig* BoardOf(int orderType);

 private:
  std::map<int, TrainOrderInfoPtr> m_Dic;
};
