#pragma once

#include "items/goods/EntityData.h"

// A recipe. Its lists are made at the first call.
class IWorkmenProductConfig {
 public:
  virtual ~IWorkmenProductConfig() = default;
  virtual int produceId() const = 0;
  virtual int produceTime() const = 0;  // in seconds
  virtual int exp() const = 0;          // experience for collecting one
  virtual const EntityList& needMaterial() const = 0;
  virtual const EntityList& produces() const = 0;  // used until the server has sent the real products
  virtual EntityData iconEntity() const = 0;       // its icon and the number beside it
  virtual int kind() const = 0;                    // a number of `WorkmenUtility`
};
