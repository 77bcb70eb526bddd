/*
 * Answers a tap on the inn with the description of its item.
 */
#include "building/InnCtrller.h"

#include "engine/messages/Tell.h"
#include "items/goods/ID.h"
#include "map/things/ThingKinds.h"
#include "platform/base/Reflection.h"

REFLECT(InnCtrller, ConstructionCtrller2)

REGISTER ThingKinds::Kind(2899, {.controller = ThingKinds::Add<InnCtrller>});

// The state doesn't matter here: those with an action of their own were handled in
// ConstructionCtrller2::OnClicked.
void InnCtrller::_OnClicked(int)
{
  if (Item()) Tell::Message(ID::ItemDescription(Item()->itemDefId()));
}
