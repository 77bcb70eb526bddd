#pragma once

#include <memory>

#include "core/grid/Grid.h"
#include "items/goods/ItemInfo.h"
#include "platform/base/Enum.h"

// Something that grows until a certain second of the server's clock and can then be harvested: a crop or a
// fruit tree. Its progress is calculated from that second and the current time.
class BuildableObject {
 public:
  MEMBER_ENUM(ObjectStatus, None, Running, Completed)

  ItemInfoPtr itemInfo;
  Grid startGrid;

  virtual ~BuildableObject() = default;
  virtual int ID() const = 0;  // its id in the crop or tree table
  virtual int MaxProgressTime() const = 0;
  virtual ObjectStatus Status() const = 0;

  int Type() const { return itemInfo && itemInfo->itemDef ? itemInfo->itemDef->type : 0; }
  int ProgressTime() const;
  int RemainingProgressTime() const { return MaxProgressTime() - ProgressTime(); }
  float Progress() const;      // from 0 to 1
  int AccelerateCost() const;  // gems for the time that is left

 protected:
  BuildableObject(ItemInfoPtr itemInfo, Grid startGrid) : itemInfo(std::move(itemInfo)), startGrid(startGrid)
  {
  }
  virtual int DueTime() const = 0;
  virtual int CoolDownId() const = 0;
};
using BuildablePtr = std::shared_ptr<BuildableObject>;
