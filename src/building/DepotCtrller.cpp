/*
 * Shows the content of a depot when it is tapped in the player's own town. Both ways, the finished
 * state through _OnClicked and a running upgrade through OnClicked, end in ShowContent, which
 * moves the camera and broadcasts the event that opens the storage window.
 */
#include "building/DepotCtrller.h"

#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "items/goods/DepotEvent.h"
#include "items/goods/DepotProxy.h"
#include "map/ground/Focus.h"
#include "map/things/ThingKinds.h"
#include "platform/base/Reflection.h"

REFLECT(DepotCtrller, ConstructionCtrller2)

REGISTER ThingKinds::Kind(ThingType::Warehouse, {.controller = ThingKinds::Add<DepotCtrller>});

void DepotCtrller::OnClicked()
{
  object()->Send("OnClickThing");
  ConstructionCtrller2::OnClicked();
  // In the player's own town the base answers the Upgrade state with the price of hurrying and
  // doesn't call _OnClicked, so the content is shown from here. A finished depot gets there
  // through _OnClicked, so the two don't open it twice.
  if (_GetCurrentState() == static_cast<int>(ConstructionState::Upgrade)) ShowContent();
}

void DepotCtrller::_OnClicked(int state)
{
  if (state == static_cast<int>(ConstructionState::Finish)) ShowContent();
}

// What other players store is their own business.
void DepotCtrller::ShowContent()
{
  if (!Item() || Session::Mode() != GameMode::Self) return;
  Focus::I->MoveCameraContainsTransform(Focus::MoveMode::Sin, object(),
                                        static_cast<float>(m_NormalSourceSize));
  const auto depot = DepotProxy::Instance()->GetDepotByBuildingId(Item()->itemDefId());
  if (depot) Messenger::Broadcast(DepotEvent::OpenStoragePanel, {depot});
}
