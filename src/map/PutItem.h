#pragma once

#include "items/BuildingInfo.h"
#include "items/ThingType.h"
#include "map/UtilityItem.h"
#include "platform/scene/Object.h"

// What stands, or is about to stand, on the map: which item, where, on which layer, facing which way, and by
// which name its picture is loaded. Buildings and decorations keep all that in their record.
class PutItem : public UtilityItem {
 public:
  bool SetName = false;        // its own picture was missing, the one of its kind is shown
  bool IsDelayCreate = true;   // it may be made only when the camera comes near
  std::string mresName;        // instead of the item's own
  bool OrientChanged = false;  // turned here, and the server doesn't know yet
  int putGridItemDefId = -1;
  Ref<Object> trans;  // the thing itself, when known
  BuildingInfoPtr buidlingInfo;

  std::shared_ptr<UtilityItem> Clone(const std::shared_ptr<UtilityItem>& dst) const override;
  virtual ThingType type() const;
  virtual int subtype() const;
  virtual std::string resName() const;
  virtual PutItemLayer layer() const;
  virtual PutItemOrient orient() const;
  virtual void MoveTo(const Grid& nStart);
  virtual Grid startGrid() const;
  virtual Grid endGrid() const;
  virtual Vec3 centerScreenPos() const;

  void SetOrient(PutItemOrient newOrient);
  PutItemOrient Rotate();            // to the next facing, which it answers
  bool ForFlowerShop() const;        // it belongs inside
  std::string GetAssetPath() const;  // of the common picture of its kind

 protected:
  // For the `Clone` of a subclass, which copies its own fields after it.
  template <class T>
  std::shared_ptr<T> CloneAs(const std::shared_ptr<UtilityItem>& dst) const
  {
    auto clone = std::dynamic_pointer_cast<T>(dst);
    if (!clone) clone = std::make_shared<T>();
    PutItem::Clone(clone);
    return clone;
  }
};
using PutItemPtr = std::shared_ptr<PutItem>;
