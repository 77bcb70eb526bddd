#pragma once

#include "building/DecorationCtrllers.h"
#include "shop/FlowerShopDeco.h"

// The door of the flower shop, which can't be moved. Customers walk between its two halves, so the back half
// has its own place in the drawing order.
class FlowerShopDoorCtrller : public OutdoorDecrorationCtrller {
  REFLECTED
 public:
  Ref<Object> m_GOBackDoor;
  Ref<tk2dMixedSprite> Garland;  // the decoration that the player has put around it

  void SetItem(const PutItemPtr& item) override;
  int priority() const override { return SortableThingPriority::FlowerShopDoor; }
  bool CanRotate() override { return false; }
  bool CanMove() override { return false; }
  bool CanRecycle() override { return false; }

  // Makes the door gray while the player chooses something for the floor.
  void HightLight(DecorationType type);
  void ShowGarland();  // reads it from the town's data
  void SetOpen(bool isOpen);
  static Ref<FlowerShopDoorCtrller> Standing() { return mIns; }
  static void CheckInstanceCall(const Delegate<void(FlowerShopDoorCtrller&)>& callback);

 protected:
  void Awake() override;

 private:
  static Ref<FlowerShopDoorCtrller> mIns;
};
