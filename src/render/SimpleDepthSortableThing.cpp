/*
 * Takes an object out of the depth sorting when its component is destroyed.
 */
#include "render/SimpleDepthSortableThing.h"

#include "platform/base/Reflection.h"
#include "render/ThingDepthManager.h"

REFLECT(SimpleDepthSortableThing, Component)

void SimpleDepthSortableThing::OnDestroy()
{
  ThingDepthManager::Instance()->DelThing(this);
}
