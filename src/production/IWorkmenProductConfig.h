#pragma once

#include "items/EntityData.h"

// A recipe. The lists are made when first asked for.
class IWorkmenProductConfig {
 public:
  virtual ~IWorkmenProductConfig() = default;
  virtual int produceId() const = 0;
  virtual int produceTime() const = 0;  // in seconds
  virtual int exp() const = 0;          // for collecting one
  virtual const EntityList& needMaterial() const = 0;
  virtual const EntityList& produces() const = 0;  // until the server says what it gives
  virtual EntityData iconEntity() const = 0;       // what it is shown as, and how many that are
  virtual int kind() const = 0;                    // of `WorkmenUtility`
};
