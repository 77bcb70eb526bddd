#pragma once

#include "items/goods/EntityData.h"

// The server's record of one product that is being made or waits to be collected.
class IWorkmenProductServerInfo {
 public:
  virtual ~IWorkmenProductServerInfo() = default;
  virtual int prodId() const = 0;  // its number in requests
  virtual int produceId() const = 0;
  virtual int endTime() const = 0;
  virtual EntityList produces() const = 0;
  virtual int decorId() const = 0;  // number of the building
  virtual int slotid() const = 0;
};
