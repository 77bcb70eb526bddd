#pragma once

#include <vector>

// The settings of a building that makes things: its products, the levels for them, and its slots.
class IWorkmenConfig {
 public:
  virtual ~IWorkmenConfig() = default;
  virtual int workmenId() const = 0;                               // id of the building
  virtual const std::vector<int>& produceLists() const = 0;        // recipes, in the order of the window
  virtual const std::vector<int>& produceListUnlocks() const = 0;  // the player's level for each recipe
  virtual int produceQueueLimit() const = 0;                       // number of all slots
  virtual int produceQueueOwen() const = 0;                        // slots that are open from the start
  virtual const std::vector<int>& produceQueuePrices() const = 0;  // prices of the other slots, in gems
  // 1: several at the same time, otherwise one after another.
  virtual int produceType() const = 0;
  virtual int coolDownId() const = 0;  // id of the prices for finishing now
  virtual const std::vector<int>& productAnchorPoints() const = 0;
  virtual int kind() const = 0;  // a number of `WorkmenUtility`
};
