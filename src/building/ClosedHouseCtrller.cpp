/*
 * Registers this controller for the kind 2896 through a static table, and answers _OnClicked with
 * one message, whatever the state is.
 */
#include "building/ClosedHouseCtrller.h"

#include "engine/Tell.h"
#include "map/ThingKinds.h"
#include "platform/base/Reflection.h"

REFLECT(ClosedHouseCtrller, ConstructionCtrller2)

namespace {

const ThingKind closed{.controller = ThingKinds::Add<ClosedHouseCtrller>};
const ThingKinds::Kind houses[] = {{2896, closed}};

}  // namespace

void ClosedHouseCtrller::_OnClicked(int)
{
  Tell::Message("Common_Function_Not_Open");
}
