/*
 * Adds one more condition to the base class's checks for rotating, moving and recycling a thing:
 * the guide about selling flowers must be finished as well.
 */
#include "shop/ShopThingCtrller.h"

#include "items/town/GuideAnswers.h"
#include "platform/base/Reflection.h"

REFLECT(ShopThingCtrller, ThingCtrller)

bool ShopThingCtrller::CanRotate()
{
  return ThingCtrller::CanRotate() && GuideAnswers::IsFlowerSellRelatedGuideFinished();
}

bool ShopThingCtrller::CanMove()
{
  return ThingCtrller::CanMove() && GuideAnswers::IsFlowerSellRelatedGuideFinished();
}

bool ShopThingCtrller::CanRecycle()
{
  return ThingCtrller::CanRecycle() && GuideAnswers::IsFlowerSellRelatedGuideFinished();
}
