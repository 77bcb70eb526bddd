#pragma once

#include "net/records/making.h"
#include "production/making/IWorkmenServerDataHandler.h"

// Reads the production of a town's flower tables, and how often the player has made each bouquet.
class FlowerTableServerDataHandler : public IWorkmenServerDataHandler {
 public:
  void ParseServerInfo(const GameInitAck& ack) override;
  void ParseServerProduceArr(const Value& tproducearr) override;  // queues by their names, for example "12_0"
  int ProduceQueueIndex(const BuildingInfo& binfo, const BuildingWorkmenSlotProduceInfo& produce) override;
  int ProductProduceCount(int productId) override;

 private:
  Vo::MapOf<Vo::FlowerQueue> mFlowerQueueList;
  Vo::MapOf<Vo::FlowerArrangement> mflowerArrangementList;
};
