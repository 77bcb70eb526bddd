/*
 * Turns a thing by flipping the sign of its horizontal scale, through a component that is added at
 * first use.
 */
#include "map/things/ThingRotate.h"

#include "platform/base/Reflection.h"

REFLECT(ThingRotate, Component)

void ThingRotate::Rotate(PutItemOrient orient)
{
  // This replaces the whole scale, so a size that was set before is lost.
  object()->localScale = {orient == PutItemOrient::West ? 1.0f : -1.0f, 1, 1};
}

Ref<ThingRotate> ThingRotateWrap::MyThingRoate(const Ref<Object>& object)
{
  if (!object) return {};
  const auto rotate = object->Get<ThingRotate>();
  return rotate ? rotate : object->Add<ThingRotate>();
}

void ThingRotateWrap::Rotate(const Ref<Object>& object, PutItemOrient orient)
{
  if (const auto rotate = MyThingRoate(object)) rotate->Rotate(orient);
}
