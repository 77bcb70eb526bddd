#pragma once

#include "items/goods/ThingType.h"
#include "items/town/BuildingInfo.h"
#include "map/things/UtilityItem.h"
#include "platform/scene/Object.h"

// Something that stands on the map or will be put there: which item, where, on which layer, which way it
// faces, and the name of its picture. Buildings and decorations keep this in their record.
class PutItem : public UtilityItem {
 public:
  bool SetName = false;        // its own picture is missing, so the common one of its kind is shown
  bool IsDelayCreate = true;   // may wait until the camera comes near
  std::string mresName;        // replaces the item's own name
  bool OrientChanged = false;  // turned by the player; the server doesn't know yet
  int putGridItemDefId = -1;
  Ref<Object> trans;  // the thing itself, when known
  BuildingInfoPtr buidlingInfo;
  PutItemOrient facing = PutItemOrient::West;  // only used before it has a record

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
  void SetResName(const std::string& value) { mresName = value; }  // only for scripts
  PutItemOrient Rotate();            // turns to the next direction and returns it
  bool ForFlowerShop() const;        // whether it belongs into the flower shop
  std::string GetAssetPath() const;  // the common picture of its kind

 protected:
  // Helps the `Clone` of a subclass, which then copies its own fields.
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
