// Dragging things over the map, and where they may be released.

#include <algorithm>
#include <cmath>

#include "engine/sounds/SoundFX.h"
#include "items/town/BlockProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/GuideAnswers.h"
#include "items/town/UserDataManager.h"
#include "map/ground/CellMarks.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/MapStatus.h"
#include "map/ground/ScaledPad.h"
#include "map/things/BuildingMoveReq.h"
#include "map/things/BuildingRotateReq.h"
#include "map/things/ConstructionManager.h"
#include "map/things/ManipulateUI.h"
#include "map/things/ThingCtrller.h"
#include "map/things/ThingKinds.h"
#include "map/things/UtilityItemManager.h"
#include "platform/base/Clock.h"
#include "platform/input/Input.h"
#include "render/ThingDepthManager.h"
#include "ui/motion/EFX.h"
#include "ui/tips/SelectedShineAnimation.h"

namespace {

int OwnUserId()
{
  // Requests carry 0 while no user is loaded.
  const auto user = UserDataManager::Instance()->user;
  return user ? user->userId : 0;
}

Bounds PictureOf(const Object& thing)
{
  Bounds all;
  for (const auto& picture : thing.GetInChildren<Renderer>()) all.Add(picture->bounds());
  return all;
}

}  // namespace

void ThingCtrller::enterManipulate()
{
  // The bar calls this some time after the press began, so the item and the map are checked again,
  // and a thing already lifted isn't lifted twice.
  if (!put || !MapCtrller::I || isUnderManipulate) return;
  // A landing that still runs would go on writing the height and fight with the drag.
  StopRoutine(landing_);
  MapStatus::Instance()->EnterDrag();
  if (!hlAnim) hlAnim = object()->Add<SelectedShineAnimation>();
  hlAnim->Play();
  // Stays out of the depth order while it is held. Resort puts it back after the release.
  if (UseNewDepth()) ThingDepthManager::Instance()->DelThing(this);
  if (!marks_) marks_ = CellMarks::New(object()->parent());
  __SetDragSortingLayer();
  offset = (put->endGrid() - put->startGrid()).Position() * -0.5f;
  // Empty, so the first updateThingPosition sees a new cell and draws the marks even if the finger
  // hasn't moved.
  over_ = {};
  lift_ = 0;
  isUnderManipulate = true;
  grip_ = MapCtrller::I->ScreenToWorldPoint(Input::AveragePosition());
  // The end cell is included, hence the extra (1, 1). For cells (2, 2) to (4, 3) the middle is
  // (3.5, 3) in grid units, and `offset`, half of (-2, -1), leads from there to (2.5, 2.5), the
  // middle of the first cell.
  toMiddle_ = (put->startGrid() + put->endGrid() + Grid(1, 1)).Position() / 2 - grip_;
  TouchItems::onInputUpdate.AddOnce({this, &ThingCtrller::updateThingPosition});
  OnDragStart();
}

void ThingCtrller::SetSortingLayer(const std::string& name)
{
  for (const auto& picture : object()->GetInChildren<Renderer>()) picture->sortingLayer = name;
}

// The position of the first cell. The thing goes where the finger goes, from the place where it was lifted.
// On a long way the finger slowly comes to its middle. The z is in front of all others.
Vec3 ThingCtrller::calculateNewPos() const
{
  if (!uiItem) return {};
  const Vec2 finger = MapCtrller::I->ScreenToWorldPoint(Input::AveragePosition());
  // The way is eight times the distance between grip and middle. If that distance is 2, the way is
  // 16, and after 8 the share is 0.5, so 0.75 of the distance is left. The small minimum avoids a
  // division by zero when the thing is gripped exactly in its middle.
  const float longWay = std::max(8 * toMiddle_.length(), 0.01f);
  const float share = std::min((finger - grip_).length() / longWay, 1.0f);
  const Vec2 point = finger + toMiddle_ * (1 - share * share) + offset;
  return {point.x, point.y, MapCtrller::I->HeldDepth()};
}

void ThingCtrller::updateThingPosition()
{
  if (!put || !MapCtrller::I) return;
  const Vec3 held = calculateNewPos();
  const Grid cell =
      MapCtrller::I->WorldPosToGrid(held, UtilityItemManager::Instance()->ItemConstrainGrids(*put));
  // Covers a part of the remaining height each frame, a quarter at 60 frames per second. The limit
  // of 1 keeps a slow frame from overshooting.
  lift_ += (CellMarks::heldHeight - lift_) * std::min(1.0f, 15 * Clock::delta);
  const Vec2 at = cell.Position();
  object()->localPosition = {at.x, at.y + lift_, held.z};
  // The tests and marks below are renewed only when the cell changes, while the position above is
  // set each frame.
  if (!(over_ == cell)) {
    over_ = cell;
    // Must come before `end` is worked out, as turning the thing may change the cells it covers.
    AutoSetWallDecorationOrient(cell);
    const Grid end = put->endGrid() - put->startGrid() + cell;
    // Its own place is allowed without a test, since releasing it there changes nothing.
    const bool isAllowed = cell == put->startGrid() || CanStandAt(cell, end);
    hlAnim->SetCanPut(isAllowed);
    // The whole footprint gets one verdict, and the function lets the marks ask about single cells
    // too, so they can differ within a refused place.
    marks_->Cover(cell, end, isAllowed, [this](const Grid& one) { return CanStandAt(one, one); });
    marks_->object()->localPosition.z = held.z + CellMarks::behind;
    marks_->Explain(
        isAllowed ? "" : ConstructionManager::Instance()->WhyNot(put->itemDefId(), cell, end, object()),
        PictureOf(*object()));
  }
  // Over its own place the map stays still, so lifting a thing near the edge of the screen doesn't
  // scroll at once.
  if (!(cell == put->startGrid())) MapCtrller::I->CheckMoveCameraAtEdge();
}

// Outside, the cells must be free and not part of the flower shop. Things of the shop need the right kind of
// floor or wall.
bool ThingCtrller::CanStandAt(const Grid& start, const Grid& end) const
{
  constexpr int inside = 0, outside = 1;
  const MapCtrller& map = *MapCtrller::I;
  const int area = map.IsFlowerShopArea(start, end);
  if (map.IsAvailable(start, end, *put, object())) return area == outside && !ShouldBeWithinFlowerShop();
  if (area != inside || !ShouldBeWithinFlowerShop() || !map.IsBlockUnlock(start, end)) return false;
  return map.GetFlowerShopOnMap() && map.FitsFlowerShop(put->subtype(), start, end) &&
         !map.IsOcupiedByOtherLayer(start, end, put->layer(), object());
}

// Turns a thing on a wall towards the room.
void ThingCtrller::AutoSetWallDecorationOrient(const Grid& grid)
{
  const auto facing = ThingKinds::FacingAt(*put, grid);
  // FacingAt may give no answer, and then the thing keeps the way it faces.
  if (!facing || facing == put->orient()) return;
  OnSetOrient(*facing);
  put->SetOrient(*facing);
}

// Releasing a thing

void ThingCtrller::snapToGrid()
{
  TouchItems::onInputUpdate -= {this, &ThingCtrller::updateThingPosition};
  if (isUnderManipulate) {
    if (marks_) marks_->object()->Destroy();
    marks_ = {};
    __ResetDragSortingLayer();
    if (put && MapCtrller::I) Settle();
  } else if (ui) {
    ui->StopEntering(false);
  }
  // Also called after a press that never became a drag, so overrides can't assume that OnDragStart
  // has run.
  OnDragEnd();
}

void ThingCtrller::Settle()
{
  // If the finger leaves before the first update, over_ is empty and the thing counts as not
  // moved.
  const Grid origin = put->startGrid(), target = over_.value_or(origin);
  const Grid end = put->endGrid() - origin + target;
  const bool hasMoved = !(target == origin);
  // CanMove is asked again because the bar also opens for things that can only be turned or
  // stored.
  if (hasMoved && CanMove() && CanStandAt(target, end)) {
    OnPositionChanged(origin, target, end);
  } else {
    // The drag may have turned it towards another wall, so it gets back the facing that fits its
    // old place. The flag is cleared after that, or ButtonUp would send a rotation.
    AutoSetWallDecorationOrient(origin);
    put->OrientChanged = false;
    if (hasMoved) ConstructionManager::Instance()->TellWhyNot(put->itemDefId(), target, end, object());
  }
  // This is the new place after OnPositionChanged and the old one after a refusal, so both cases
  // end here alike.
  const Vec2 place = put->startGrid().Position();
  object()->localPosition = {place.x, place.y, object()->localPosition.z};
  Resort(true);
  StartRoutine(landing_ = Land());
  const bool isSoil = put->type() == ThingType::Field || put->type() == ThingType::Trees;
  SoundFX::Instance()->PlayFx(isSoil ? Sound::Sound_Shop_Build02 : Sound::Sound_Shop_Build01);
  showManipulateUI({}, static_cast<int>(ManipulateUI::ManipulateType::ToolBox));
}

void ThingCtrller::Resort(bool hasMoved)
{
  ReDepth(put->startGrid());
  if (!UseNewDepth()) return;
  ThingDepthManager* const order = ThingDepthManager::Instance();
  if (IsMovingDepthThing()) {
    order->AddMovingThing(this);
    return order->SortMovingThings();
  }
  order->AddStaticThing(this, true);
  const auto shop = MapCtrller::I->GetFlowerShopThing();
  // Only a thing that lies wholly within the shop affects the shop's cache, and the shop itself is
  // left out.
  if (hasMoved && shop && put->type() != ThingType::FlowerShop && shop->Start <= put->startGrid() &&
      put->endGrid() <= shop->End)
    MapCtrller::I->RefreshFlowerShopThingInfoCache();
}

void ThingCtrller::PlayLanding()
{
  if (!put || isUnderManipulate) return;
  // Pretends that it was held at full height, so Land has a way to fall without a drag before it.
  lift_ = CellMarks::heldHeight;
  StopRoutine(landing_);
  StartRoutine(landing_ = Land());
}

// Lets the thing land with a small bounce.
Routine ThingCtrller::Land()
{
  constexpr float seconds = 0.35f;
  const float ground = put->startGrid().Position().y, height = lift_;
  for (float time = 0; time < seconds; time += Clock::delta) {
    const float share = time / seconds;
    // 4.712 is about three quarters of a full turn, so the cosine is zero at a third of the time
    // and at the end. From a height of 30 it touches the ground after 0.12 seconds, is back at 10
    // after 0.23 and rests at 0.35.
    object()->localPosition.y = ground + height * (1 - share) * std::abs(std::cos(share * 4.712f));
    co_await Frame();
  }
  object()->localPosition.y = ground;
}

// Changes the town here at once, then tells the server.
void ThingCtrller::OnPositionChanged(const Grid& origin, const Grid& targetStart, const Grid& targetEnd)
{
  if (targetStart == origin) return;
  // Looks for the old start cell, so the record has to be found before its cells are overwritten.
  const auto record = MapCtrller::I->GetThingOnMap([&](const ThingOnMap& thing) {
    return thing.DefID == put->itemDefId() && thing.Start == origin && thing.Layer == put->layer();
  });
  if (record) {
    record->Start = targetStart;
    record->End = targetEnd;
  }
  ConstructionManager::Instance()->MoveConstruction(origin, targetStart);
  BuildingProxy::Instance()->MoveBuildingInfo(put->buidlingInfo, targetStart);
  FeatureAnswers::MoveBuilding(origin.ToServerGridId(), targetStart.ToServerGridId(), put->itemDefId());
  // Sent without a callback, as the town has already changed and nothing here waits for the
  // answer.
  std::make_shared<BuildingMoveReq>(OwnUserId(), origin, put->layer(), targetStart, targetEnd,
                                    BlockProxy::Instance()->GetBlockIdsByGrids(targetStart, targetEnd))
      ->Do();
  put->MoveTo(targetStart);
  ConstructionManager::PlayPutEffect(targetStart, targetEnd);
  SendGuideMessage("OnPositionChangedThing");
  GuideAnswers::RefreshStickyArrow();
}

void ThingCtrller::PlayMoveEFX()
{
  if (!put) return;
  const auto* row = put->buidlingInfo ? put->buidlingInfo->buildingConfig : nullptr;
  switch (put->type()) {
    case ThingType::Field:
    case ThingType::Warehouse:
    case ThingType::Manufacturing:
    case ThingType::FlowerArrangementWorkbench:
    case ThingType::Building: {
      // Half the first size in whole cells, so 3 gives 1 and 5 gives 2. Without a row the effect
      // sits at the object's origin.
      const int middle = row && !row->areas.empty() ? row->areas[0] / 2 : 0;
      return EFX::Instance()->Attach(object(), FX::EF_dikuaijiesuo, {0, static_cast<float>(middle), 0}, {},
                                     {16});
    }
    case ThingType::Trees:
      return EFX::Instance()->Attach(object(), FX::EF_dikuaijiesuo, {0, 0.2f, 0}, {}, {17});
    default:
      return EFX::Instance()->Attach(object(), FX::EF_dikuaijiesuo, {}, {}, {16});
  }
}

void ThingCtrller::SendRotation()
{
  const Grid start = put->startGrid(), end = put->endGrid();
  const auto request = std::make_shared<BuildingRotateReq>(
      OwnUserId(), start, end, BlockProxy::Automatic()->GetBlockIdsByGrids(start, end), put->layer(),
      put->orient());
  // OrientChanged stays set until the callback runs, so a release before that sends the rotation
  // again. The lambda holds the item itself, which therefore outlives this object if needed.
  request->Do([item = put] { item->OrientChanged = false; });
}

void ThingCtrller::OnDragStart()
{
  if (ScaledPad::I) ScaledPad::I->Hide();
}
