/*
 * Shows the door of the flower shop: it swaps the picture of the back half to open and close,
 * turns the door gray and hangs up its garland. The last door to wake is kept in `mIns`, and
 * `CheckInstanceCall` passes it to callers such as the shop, which needn't know whether a door
 * stands.
 */
#include "shop/FlowerShopDoorCtrller.h"

#include "core/grid/CommonItemID.h"
#include "items/town/BuildingProxy.h"
#include "platform/base/Reflection.h"
#include "shop/FlowerShopCtrller.h"

REFLECT(FlowerShopDoorCtrller, OutdoorDecrorationCtrller, m_GOBackDoor, Garland)

Ref<FlowerShopDoorCtrller> FlowerShopDoorCtrller::mIns;

void FlowerShopDoorCtrller::Awake()
{
  OutdoorDecrorationCtrller::Awake();
  mIns = this;
}

void FlowerShopDoorCtrller::SetItem(const PutItemPtr& item)
{
  OutdoorDecrorationCtrller::SetItem(item);
  // Comes before the return, so that the garland is drawn even without an item.
  ShowGarland();
  if (!item || !UseNewDepth()) return;
  const Grid end = item->endGrid();
  ConstructionManager::AddSimpleDepthCtrller("SimpleWallCtrller", m_GOBackDoor, end.X(), end.Y(), 0, 1, 1,
                                             false, true);
}

void FlowerShopDoorCtrller::ShowGarland()
{
  const int layer = FlowerShopCtrller::GetLayer(CommonItemID::Door_Subtype);
  // `Paintable` assigns a garland to the first door cell, whichever one was touched, so it is
  // looked up there.
  const auto hung = BuildingProxy::Automatic()->GetBuidlingByGrid(CommonItemID::DoorsPosition[0], layer);
  if (Garland) Garland->SetSprite(hung ? std::to_string(hung->building->buildingDefId) : "PlaceHolder");
}

void FlowerShopDoorCtrller::SetOpen(bool isOpen)
{
  const auto wings = m_GOBackDoor ? m_GOBackDoor->Get<tk2dMixedSprite>() : Ref<tk2dMixedSprite>();
  if (wings) wings->SetSprite(isOpen ? "22060005_open" : "22060005_back");
}

void FlowerShopDoorCtrller::HightLight(DecorationType type)
{
  using enum DecorationType;
  // `None` is no kind of floor, so it brings the colours back.
  const bool isGray =
      type == Floor || type == Floor_Decoration_NoneWalkable || type == Floor_Decoration_Walkable;
  if (m_Sprite) m_Sprite->SetGray(isGray);
  const auto back = m_GOBackDoor ? m_GOBackDoor->Get<tk2dMixedSprite>() : Ref<tk2dMixedSprite>();
  if (back) back->SetGray(isGray);
}

void FlowerShopDoorCtrller::CheckInstanceCall(const Delegate<void(FlowerShopDoorCtrller&)>& callback)
{
  if (mIns) callback(*mIns);
}
