#pragma once

#include "building/DecorationCtrllers.h"
#include "shop/FlowerShopDeco.h"

// The door of the flower shop, which always stays where it is. Customers walk between its two halves: the
// back one has a place of its own in the drawing order.
class FlowerShopDoorCtrller : public OutdoorDecrorationCtrller {
  REFLECTED
 public:
  Ref<Object> m_GOBackDoor;
  Ref<tk2dMixedSprite> Garland;  // what the player has hung round it

  void SetItem(const PutItemPtr& item) override;
  int priority() const override { return SortableThingPriority::FlowerShopDoor; }
  bool CanRotate() override { return false; }
  bool CanMove() override { return false; }
  bool CanRecycle() override { return false; }

  // It turns gray while something is chosen that doesn't belong to walls.
  void HightLight(DecorationType type);
  void ShowGarland();  // as the town has it
  void SetOpen(bool isOpen);
  static Ref<FlowerShopDoorCtrller> Standing() { return mIns; }
  static void CheckInstanceCall(const Delegate<void(FlowerShopDoorCtrller&)>& callback);

 protected:
  void Awake() override;

 private:
  static Ref<FlowerShopDoorCtrller> mIns;
};
