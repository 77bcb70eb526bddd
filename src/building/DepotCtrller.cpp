#include "building/DepotCtrller.h"

#include "core/Messenger.h"
#include "items/DepotEvent.h"
#include "items/DepotProxy.h"
#include "map/Focus.h"
#include "map/ThingKinds.h"
#include "platform/base/Reflection.h"

REFLECT(DepotCtrller, ConstructionCtrller2)

REGISTER ThingKinds::Kind(ThingType::Warehouse, {.controller = ThingKinds::Add<DepotCtrller>});

void DepotCtrller::OnClicked()
{
  object()->Send("OnClickThing");
  ConstructionCtrller2::OnClicked();
}

void DepotCtrller::_OnClicked(int state)
{
  if (state != static_cast<int>(ConstructionState::Finish) || !Item()) return;
  Focus::I->MoveCameraContainsTransform(Focus::MoveMode::Sin, object(),
                                        static_cast<float>(m_NormalSourceSize));
  const auto depot = DepotProxy::Automatic()->GetDepotByBuildingId(Item()->itemDefId());
  if (depot) Messenger::Broadcast(DepotEvent::OpenStoragePanel, {depot});
}
