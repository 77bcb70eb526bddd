#pragma once

#include "net/records/making.h"
#include "production/IWorkmenServerDataHandler.h"

// Reads what the flower tables of a town are making, and how often the player has bound each bouquet.
class FlowerTableServerDataHandler : public IWorkmenServerDataHandler {
 public:
  void ParseServerInfo(const GameInitAck& ack, GameMode mode) override;
  void ParseServerProduceArr(const Value& tproducearr) override;  // queues by their names, "12_0"
  int ProduceQueueIndex(const BuildingInfo& binfo, const BuildingWorkmenSlotProduceInfo& produce) override;
  int ProductProduceCount(int productId) override;

 private:
  Vo::MapOf<Vo::FlowerQueue> mFlowerQueueList;
  Vo::MapOf<Vo::FlowerArrangement> mflowerArrangementList;
};
