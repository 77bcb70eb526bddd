/*
 * Moves a picture between two positions local to its parent while it shrinks from 2 to 0.3 of its
 * size. Both tweens last one second, the delay after which it is destroyed.
 */
#include "production/bouquets/CloneFlowerFlyingAni.h"

#include "platform/base/Reflection.h"

REFLECT(CloneFlowerFlyingAni, Component, OPTIONAL(tweenPos, tweenSca))

void CloneFlowerFlyingAni::Fly(Vec3 start, Vec3 end)
{
  constexpr float seconds = 1, largest = 2, smallest = 0.3f;
  Object& flower = *object();
  flower.localPosition = start;
  flower.localScale = {largest, largest, 1};
  tweenPos = ValueTween::Begin(flower, ValueTween::Kind::Position, seconds, {end.x, end.y, end.z, 0});
  tweenSca = ValueTween::Begin(flower, ValueTween::Kind::Scale, seconds, {smallest, smallest, 1, 0});
  flower.Destroy(seconds);
}
