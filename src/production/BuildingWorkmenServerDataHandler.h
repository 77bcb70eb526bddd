#pragma once

#include "net/records/making.h"
#include "production/IWorkmenServerDataHandler.h"

// Reads what the workshops of a town are making. The server tells products and queues apart from each other:
// which slot each product lies in is worked out here, at each login anew.
class BuildingWorkmenServerDataHandler : public IWorkmenServerDataHandler {
 public:
  void ParseServerInfo(const GameInitAck& ack, GameMode mode) override;
  void ParseServerProduceArr(const Value& producearr) override;
  int ProduceQueueIndex(const BuildingInfo& binfo, const BuildingWorkmenSlotProduceInfo& produce) override;

 private:
  using Records = std::vector<std::shared_ptr<Vo::BuildingProduceInfo>>;
  static Records Sorted(const Records& ofBuilding);

  Vo::MapOf<Vo::BuildingProduceArr> dicProduceArrList;
};
