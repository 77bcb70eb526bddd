#include "shop/ShopThingCtrller.h"

#include "engine/BeginnerGuidance.h"
#include "platform/base/Reflection.h"

REFLECT(ShopThingCtrller, ThingCtrller)

static bool IsLearned()
{
  return !BeginnerGuidance::IsEnable() || BeginnerGuidance::IsFlowerSellRelatedGuideFinished();
}

bool ShopThingCtrller::CanRotate()
{
  return ThingCtrller::CanRotate() && IsLearned();
}

bool ShopThingCtrller::CanMove()
{
  return ThingCtrller::CanMove() && IsLearned();
}

bool ShopThingCtrller::CanRecycle()
{
  return ThingCtrller::CanRecycle() && IsLearned();
}
