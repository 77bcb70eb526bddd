#pragma once

#include "net/records/making.h"
#include "production/making/IWorkmenServerDataHandler.h"

// Reads the production of a town's workshops. The server sends products and queues apart from each other, so
// this finds the slot of each product again at each login.
class BuildingWorkmenServerDataHandler : public IWorkmenServerDataHandler {
 public:
  void ParseServerInfo(const GameInitAck& ack) override;
  void ParseServerProduceArr(const Value& producearr) override;
  int ProduceQueueIndex(const BuildingInfo& binfo, const BuildingWorkmenSlotProduceInfo& produce) override;

 private:
  using Records = std::vector<std::shared_ptr<Vo::BuildingProduceInfo>>;
  static Records Sorted(const Records& ofBuilding);

  Vo::MapOf<Vo::BuildingProduceArr> dicProduceArrList;
};
