#include "building/DecorationCtrllers.h"

#include "core/CommonItemID.h"
#include "engine/OpenPanelManager.h"
#include "map/ThingKinds.h"
#include "platform/base/Reflection.h"

REFLECT(IndoorDecrorationCtrller, ConstructionCtrller2)
REFLECT(SpecialIndoorDecrorationCtrller, IndoorDecrorationCtrller)
REFLECT(OutdoorDecrorationCtrller, ConstructionCtrller2)
REFLECT(SimpleWallCtrller, ThingCtrller)

namespace {

const ThingKind inside = {.art = "IndoorDecrorationThing",
                          .controller = ThingKinds::Add<IndoorDecrorationCtrller>};
const ThingKinds::Kind kinds[] = {
    {ThingType::OutdoorDecorations,
     {.art = "OutdoorDecrorationThing", .controller = ThingKinds::Add<OutdoorDecrorationCtrller>}},
    {CommonItemID::Windows_Subtype, inside},
    {CommonItemID::Furniture_Subtype, inside},
    {CommonItemID::Carpet_Subtype, inside},
    {CommonItemID::Door_Subtype, inside},
    {CommonItemID::SpecialInddorDecroration,
     {.controller = ThingKinds::Add<SpecialIndoorDecrorationCtrller>}}};

}  // namespace

void IndoorDecrorationCtrller::OnClicked()
{
  ConstructionCtrller2::OnClicked();
  OpenPanelManager::Instance()->CloseTopWindow(false);
}

void IndoorDecrorationCtrller::ReDepth(const Grid& grid)
{
  ConstructionCtrller2::ReDepth(grid);
  if (!Item() || Item()->itemDefId() != CommonItemID::SpecialInddorDecroration) ThingCtrller::ReDepth(grid);
}

// Nobody waits for a decoration: it only shows itself.
void OutdoorDecrorationCtrller::_OnFinish(bool)
{
  _ChangeStateResource(static_cast<int>(ConstructionState::Finish));
}

void OutdoorDecrorationCtrller::OnClicked()
{
  ConstructionCtrller2::OnClicked();
  OpenPanelManager::Instance()->CloseTopWindow(false);
}
