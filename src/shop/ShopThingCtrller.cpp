#include "shop/ShopThingCtrller.h"

#include "engine/BeginnerGuidance.h"
#include "platform/base/Reflection.h"

REFLECT(ShopThingCtrller, ThingCtrller)

bool ShopThingCtrller::CanRotate()
{
  return ThingCtrller::CanRotate() && BeginnerGuidance::IsFlowerSellRelatedGuideFinished();
}

bool ShopThingCtrller::CanMove()
{
  return ThingCtrller::CanMove() && BeginnerGuidance::IsFlowerSellRelatedGuideFinished();
}

bool ShopThingCtrller::CanRecycle()
{
  return ThingCtrller::CanRecycle() && BeginnerGuidance::IsFlowerSellRelatedGuideFinished();
}
