#pragma once

#include <vector>

// How a building makes things: what, from which level on, and in how many slots.
class IWorkmenConfig {
 public:
  virtual ~IWorkmenConfig() = default;
  virtual int workmenId() const = 0;                               // the building's definition
  virtual const std::vector<int>& produceLists() const = 0;        // recipes, in the order of the panel
  virtual const std::vector<int>& produceListUnlocks() const = 0;  // the player's level for each
  virtual int produceQueueLimit() const = 0;                       // slots in all
  virtual int produceQueueOwen() const = 0;                        // those that are open from the start
  virtual const std::vector<int>& produceQueuePrices() const = 0;  // of the others, in gems
  virtual int produceType() const = 0;                             // 1: side by side, else one by one
  virtual int coolDownId() const = 0;                              // the price list for hurrying
  virtual const std::vector<int>& productAnchorPoints() const = 0;
  virtual int kind() const = 0;  // of `WorkmenUtility`
};
