#pragma once

#include "platform/base/Value.h"

class BuildingInfo;
class BuildingWorkmenSlotProduceInfo;
struct GameInitAck;

// Reads the server's data about one kind of production.
class IWorkmenServerDataHandler {
 public:
  virtual ~IWorkmenServerDataHandler() = default;
  // Reads the data of the town that the player enters.
  virtual void ParseServerInfo(const GameInitAck& ack) = 0;
  virtual void ParseServerProduceArr(const Value& producearr) {}  // reads the record of one queue
  // The place of a product in its building's queue, or -1.
  virtual int ProduceQueueIndex(const BuildingInfo& binfo, const BuildingWorkmenSlotProduceInfo& produce)
  {
    return -1;
  }
  virtual int ProductProduceCount(int productId) { return 0; }  // how often the player has made it
};
