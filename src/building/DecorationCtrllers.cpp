/*
 * Gives decorations their controllers and changes what ConstructionCtrller2 does with them when
 * they are tapped, sorted, moved or finished. The table ties kinds of things to controllers, and
 * the controllers then call the base method and add their own part before or after it. For outdoor
 * decorations that order matters, because the base may open a window.
 */
#include "building/DecorationCtrllers.h"

#include "core/grid/CommonItemID.h"
#include "engine/windows/OpenPanelManager.h"
#include "items/town/GuideAnswers.h"
#include "map/things/ThingKinds.h"
#include "platform/base/Reflection.h"
#include "render/TPSpritesManager.h"

REFLECT(IndoorDecrorationCtrller, ConstructionCtrller2)
REFLECT(SpecialIndoorDecrorationCtrller, IndoorDecrorationCtrller)
REFLECT(OutdoorDecrorationCtrller, ConstructionCtrller2)
REFLECT(SimpleWallCtrller, ThingCtrller)

namespace {

const ThingKind inside = {.art = "IndoorDecrorationThing",
                          .controller = ThingKinds::Add<IndoorDecrorationCtrller>};
// A key can be a thing type, a subtype or the number of a single item: ReDepth below compares
// SpecialInddorDecroration with an item's itemDefId. OutdoorDecorations gets its art and
// controller here and its drop in the table of PutBuilding.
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
  Describe();
  OpenPanelManager::Instance()->CloseTopWindow(false);
}

// Calls ThingCtrller's version directly after that of ConstructionCtrller2, except for the special
// decoration. A missing item is treated like an ordinary decoration.
void IndoorDecrorationCtrller::ReDepth(const Grid& grid)
{
  ConstructionCtrller2::ReDepth(grid);
  if (!Item() || Item()->itemDefId() != CommonItemID::SpecialInddorDecroration) ThingCtrller::ReDepth(grid);
}

// The guide can only forbid, not allow: it is asked last, and only if the base already agrees.
// Moving and recycling follow the same rule.
bool SpecialIndoorDecrorationCtrller::CanRotate()
{
  return IndoorDecrorationCtrller::CanRotate() && GuideAnswers::IsFlowerSellRelatedGuideFinished();
}

bool SpecialIndoorDecrorationCtrller::CanMove()
{
  return IndoorDecrorationCtrller::CanMove() && GuideAnswers::IsFlowerSellRelatedGuideFinished();
}

bool SpecialIndoorDecrorationCtrller::CanRecycle()
{
  return IndoorDecrorationCtrller::CanRecycle() && GuideAnswers::IsFlowerSellRelatedGuideFinished();
}

// A decoration has no building time. Its `decorId` chooses its shape. A new one gets this number at the next
// login; until then it looks as in the shop.
void OutdoorDecrorationCtrller::_OnFinish(bool)
{
  constexpr int finish = static_cast<int>(ConstructionState::Finish);
  const BuildingInfoPtr info = Item() ? Item()->buidlingInfo : nullptr;
  const StateResource* look = _GetStateResourceData(finish);
  if (info && info->building && look && look->type == ConstructionStateResourceType::Sprite) {
    // The change is made on a copy, so the shared look stays as it is. The copy has to be stored
    // under the finish state before _ChangeStateResource is called for that state, or the
    // decoration would show the shape from before.
    StateResource own = *look;
    own.resource = TPSpritesManager::Instance()->ShapeOf(Item()->resName(), info->building->decorId);
    _AddStateResourceData(finish, own);
  }
  _ChangeStateResource(finish);
}

void OutdoorDecrorationCtrller::OnClicked()
{
  // Has to come first: after the base call it would close the window that was just opened.
  OpenPanelManager::Instance()->CloseTopWindow(false);
  ConstructionCtrller2::OnClicked();  // on closed land this opens the window that sells the land
  PlayScale();
}
