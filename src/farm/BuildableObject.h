#pragma once

#include <memory>

#include "core/Grid.h"
#include "items/ItemInfo.h"
#include "platform/base/Enum.h"

// What grows until a certain second of the server's clock, then waits to be picked: a crop or a fruit tree.
// All that it tells follows from that second and the clock, whenever it is asked.
class BuildableObject {
 public:
  MEMBER_ENUM(ObjectStatus, None, Running, Completed)

  ItemInfoPtr itemInfo;
  Grid startGrid;

  virtual ~BuildableObject() = default;
  virtual int ID() const = 0;  // the item by which its table knows it
  virtual int MaxProgressTime() const = 0;
  virtual ObjectStatus Status() const = 0;

  int Type() const { return itemInfo && itemInfo->itemDef ? itemInfo->itemDef->type : 0; }
  int ProgressTime() const;
  int RemainingProgressTime() const { return MaxProgressTime() - ProgressTime(); }
  float Progress() const;      // 0..1
  int AccelerateCost() const;  // of the rest, in gems

 protected:
  BuildableObject(ItemInfoPtr itemInfo, Grid startGrid) : itemInfo(std::move(itemInfo)), startGrid(startGrid)
  {
  }
  virtual int DueTime() const = 0;
  virtual int CoolDownId() const = 0;
};
using BuildablePtr = std::shared_ptr<BuildableObject>;
