// Handles touches on the map, and how they move its camera.

#include <algorithm>
#include <cmath>

#include "core/grid/MapConst.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/WindowName.h"
#include "items/town/FeatureAnswers.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/MapStatus.h"
#include "map/things/ThingCtrller.h"
#include "platform/base/Clock.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/sprites/MapSprite.h"
#include "platform/widgets/Ui.h"
#include "ui/drag/tk2dUIItemWrapper.h"

namespace {

constexpr float edgeZone = 0.4f;  // distance from the screen's middle, as a part of its width and height
constexpr float markerZ = -7;

Ref<tk2dUIItemWrapper> Pressed()
{
  const auto& item = MapStatus::Instance()->lastDownItem;
  return item ? item->object()->Get<tk2dUIItemWrapper>() : Ref<tk2dUIItemWrapper>();
}

// The last thing that was tapped, where the camera was, and whether the tap has closed a window.
struct {
  Ref<TouchItem> item;
  Vec3 camera;
  bool closedWindow = false;
} lastTap;

// Whether this touch belongs to a double tap whose first tap has moved the camera. Then another thing lies
// under the finger now, and it must not react.
bool IsForMovedThing(const Vec3& camera)
{
  return Ui::IsDoubleTap() && lastTap.item && TouchItems::pressed != lastTap.item && camera != lastTap.camera;
}

// Beds are a little smaller than their cells. A touch between two beds counts for the nearer one.
Ref<TouchItem> BedAt(Vec2 point)
{
  const Grid cell = MapMath::ScreenPosToGrid(point);
  const ThingOnMapPtr bed = MapCtrller::I->GetThingOnMap(
      [&](const ThingOnMap& thing) { return thing.Type == ThingType::Field && thing.IsIn(cell); });
  return bed && bed->Trans ? bed->Trans->Get<TouchItem>() : Ref<TouchItem>();
}

// Whether a finger may rest on this to lift it. Only the player's own things can be lifted, not people,
// bubbles or signs.
bool CanBeHeld(const Ref<TouchItem>& item)
{
  const auto thing = item ? item->object()->GetInParents<ThingCtrller>() : Ref<ThingCtrller>();
  return thing && thing->uiItem == item && thing->Item() && Session::Available();
}

// A tap on a tree or a lamp is often meant for the cell behind it, but not on closed land.
bool IsDecoration(const Ref<TouchItem>& item)
{
  const auto thing = item->object()->GetInParents<ThingCtrller>();
  return thing && thing->IsBlockUnlock() && thing->Item() &&
         thing->Item()->type() == ThingType::OutdoorDecorations;
}

// A tap on a bush or the ferry there is a tap on this land.
bool IsOnClosedLand(const Ref<TouchItem>& item)
{
  const auto thing = item ? item->object()->GetInParents<ThingCtrller>() : Ref<ThingCtrller>();
  return thing && !thing->IsBlockUnlock();
}

float zoomAtPress = 0;
bool hadWindow = false;  // at the press

// Leaves out the buttons that appear while a finger rests on a thing.
bool HasWindow()
{
  return OpenPanelManager::Instance()->HasOpenWindow(WindowName::ManipulateUI);
}

float Zoom()
{
  return Focus::I ? Focus::I->CurrentCameraZoom() : 0;
}

// Whether the finger that was lifted now has tapped. A longer press also counts, except where it can have
// another meaning: the player drags something, has zoomed with another finger, wanted to lift a thing, or a
// thumb only held the tablet.
bool IsTap(double pressTime)
{
  if (std::ranges::any_of(Input::lifted, &Touch::isDrag)) return false;
  constexpr double quick = 0.19, longest = 0.5, aWhile = 2;  // after 0.48 seconds a thing is lifted
  // The finger was lifted at some time since the last frame. On a slow machine that may be long ago, so this
  // frame's time is left out.
  const double time = Clock::realTime - Clock::delta - pressTime;
  if (time < quick) return true;
  const MapStatus& status = *MapStatus::Instance();
  return !status.IsDraging() && Zoom() == zoomAtPress &&
         time < (CanBeHeld(status.lastDownItem) ? longest : aWhile);
}

Vec2 ScreenMiddle()
{
  return {static_cast<float>(Screen::width) / 2, static_cast<float>(Screen::height) / 2};
}

}  // namespace

void MapCtrller::OnMapDown(Vec3)
{
  downTime = Clock::realTime;
  zoomAtPress = Zoom();
  hadWindow = HasWindow();
  MapStatus* const status = MapStatus::Instance();
  status->OnMapRelease();  // another finger may rest on something
  const bool isLate = !Ui::TakesTap(Input::AveragePosition()) || (Focus::I && Focus::I->isFlying()) ||
                      (tkCam && IsForMovedThing(tkCam->object()->position()));
  // A tap that begins on a window isn't for the town, also if the pointer is beside the window when it ends.
  isForWindow_ = (isLate || !status->IsClickable()) && !status->IsDraging();
  if (isForWindow_) return;
  status->OnMapDown();
  if (!status->lastDownItem) status->lastDownItem = BedAt(Input::AveragePosition());
  // While the player chooses a place, a tap only gives the cell. Other things there must not react.
  const auto& down = status->lastDownItem;
  const bool isOther = ClickBlockCallback && down && down->object() != thingToPlace;
  if (isOther && (!isOnlyOffered || IsDecoration(down))) status->lastDownItem = {};
  if (const auto pressed = Pressed()) pressed->Ontk2dDown();
}

void MapCtrller::OnMapUp(Vec3 clickPosition)
{
  MapStatus* const status = MapStatus::Instance();
  // If a window has come since the press, the tap wasn't meant for it and must not close it.
  isForWindow_ = isForWindow_ || (!hadWindow && HasWindow());
  // A thing that was pressed must be released, even if the finger is over a window now.
  if (!status->IsDraging() && (isForWindow_ || !status->IsClickable())) return status->OnMapRelease();
  const bool isTap = IsTap(downTime);
  const auto pressed = Pressed();
  // A tap that closes a window must not also offer land, unless it gives the place for a thing. Nor must the
  // second half of a double tap.
  const bool wasClosed = Ui::IsDoubleTap() && lastTap.closedWindow;
  const bool closesWindow =
      (OpenPanelManager::Instance()->HasOpenWindow() || wasClosed) && !ClickBlockCallback;
  if (isTap && tkCam)
    lastTap = {status->lastDownItem, tkCam->object()->position(), HasWindow() && !ClickBlockCallback};
  if (isTap && pressed && !(closesWindow && IsOnClosedLand(status->lastDownItem))) {
    pressed->Ontk2dClick();
  } else {
    Messenger::Broadcast(MapEvent::MAP_CLICK);
    if (isTap && !closesWindow) ClickBlock(clickPosition, false);
  }
  status->OnMapRelease();
  if (isTap) FeatureAnswers::OnMapTapped();
}

void MapCtrller::OnMapMoved()
{
  if (MapStatus::Instance()->isOverUI || !MapStatus::Instance()->IsDraging()) return;
  if (const auto pressed = Pressed()) pressed->Ontk2dMoved();
}

int MapCtrller::NGUIGetInputTouchCount() const
{
  return MapStatus::Instance()->IsDraging() ? 0 : static_cast<int>(Input::touches.size());
}

void MapCtrller::HighLight(Vec2 pos)
{
  const Grid cell = ScreenPosToGrid(pos);
  const bool isOnMap = Grid::Zero() <= cell && cell <= Grid(MapConst::MapWidth - 1, MapConst::MapHeight - 1);
  if (!isOnMap || cell == curGrid) return;
  curGrid = cell;
  if (!highLightPad) return;
  if (predict) {
    highLightPad->object()->localPosition = {0, 0, markerZ};
  } else {
    highLightPad->object()->SetPosition(Vec3(cell.Position().x, cell.Position().y, markerZ));
    highLightPad->depth = 1;
  }
}

void MapCtrller::SelectGrid(const Touch* wTouch)
{
  if (!wTouch || !selectedPad || !curGrid) return;
  selectedPad->object()->SetPosition(Vec3(curGrid->Position()));
  selectedPad->depth = 1;
}

float MapCtrller::HeldDepth() const
{
  return tkCam ? tkCam->object()->localPosition.z + 2 * tkCam->nearDistance : 0;
}

bool MapCtrller::isCameraTooFar(Vec3& wPos) const
{
  const Vec2 touch = Input::AveragePosition(), way = touch - ScreenMiddle();
  const bool isFar = std::abs(way.x) >= edgeZone * static_cast<float>(Screen::width) ||
                     std::abs(way.y) >= edgeZone * static_cast<float>(Screen::height);
  wPos = isFar ? Vec3(ScreenToWorldPoint(touch)) : Vec3();
  return isFar;
}

bool MapCtrller::CheckMoveCameraAtEdge()
{
  Vec3 touch;
  if (!isCameraTooFar(touch) || !Focus::I) return false;
  const Vec2 middle = ScreenToWorldPoint(ScreenMiddle());
  const Vec2 way = touch.xy() - middle;
  if (way.length() > 0) {
    const Vec3 next(middle + way * (m_DragMoveSpeed / way.length()));
    Focus::I->SetPosition(Focus::I->RectifyTargetPos(next));
  }
  return true;
}

bool MapCtrller::NeedMoveThingToCenterArea(const ThingCtrller* thingCtrller, Vec3& dstWorldPos) const
{
  if (!thingCtrller) return false;
  dstWorldPos = thingCtrller->object()->position();
  const PutItemPtr& item = thingCtrller->Item();
  if (!item || !tkCam) return false;
  const Vec2 footprint = (item->startGrid().Position() + (item->endGrid() + Grid(1, 1)).Position()) / 2;
  const Vec2 offset = tkCam->WorldToScreen(Vec3(footprint)).xy() - ScreenMiddle();
  const Vec2 reach(ScreenMiddle().x * (1 - MapMath::MoveRangeOnClicked.x),
                   ScreenMiddle().y * (1 - MapMath::MoveRangeOnClicked.y));
  const Vec2 held(std::clamp(offset.x, -reach.x, reach.x), std::clamp(offset.y, -reach.y, reach.y));
  if (held == offset) return false;
  dstWorldPos = Vec3(ScreenToWorldPoint(ScreenMiddle() - (held - offset)));
  return true;
}

void MapCtrller::RevertScreenCamera()
{
  if (!mtc) return;
  mtc->SetZoom(TouchCamera::defaultZoom);
  Input::multiTouch = false;
}
