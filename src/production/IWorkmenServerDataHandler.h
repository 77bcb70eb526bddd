#pragma once

#include "core/GameMode.h"
#include "platform/base/Value.h"

class BuildingInfo;
class BuildingWorkmenSlotProduceInfo;
struct GameInitAck;

// Reads what the server says of one kind of production.
class IWorkmenServerDataHandler {
 public:
  virtual ~IWorkmenServerDataHandler() = default;
  // Fills the holder of the town that is being entered.
  virtual void ParseServerInfo(const GameInitAck& ack, GameMode mode) = 0;
  virtual void ParseServerProduceArr(const Value& producearr) {}  // one queue's record
  // The place of a product in the queue of its building; -1 when there is none.
  virtual int ProduceQueueIndex(const BuildingInfo& binfo, const BuildingWorkmenSlotProduceInfo& produce)
  {
    return -1;
  }
  virtual int ProductProduceCount(int productId) { return 0; }  // how often the player has made it
};
