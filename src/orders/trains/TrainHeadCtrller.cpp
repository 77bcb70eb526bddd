/*
 * Plays one of two skeleton animations on the component's own object; the two calls differ in name
 * and one flag.
 */
#include "orders/trains/TrainHeadCtrller.h"

#include "platform/base/Reflection.h"
#include "render/SkeletonAnimationPlayer.h"

REFLECT(TrainHeadCtrller, Component)

void TrainHeadCtrller::Move()
{
  SkeletonAnimationWrap::Play(object(), move, "default", 0, true, {}, true);
}

void TrainHeadCtrller::Idle()
{
  SkeletonAnimationWrap::Play(object(), idle, "default", 0, false, {}, true);
}
