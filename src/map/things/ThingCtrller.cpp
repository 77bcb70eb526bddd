/*
 * Ties an item to an object on the map and sorts the touches on it into taps, long presses and
 * drags. ButtonDown starts a countdown, and when that runs out showManipulateUI opens the bar and
 * hands it enterManipulate, which begins the drag in ThingCtrllerDrag.cpp. ButtonUp or
 * callOnClicked closes the press through exitManipulate, and the flags isUnderManipulate,
 * m_IsCheckMove, isLongPress_ and m_HasExitManipulateMode carry its state between these calls.
 * SetItem has to supply the item first, as places, rights and texts are read from `put`. Apart
 * from touches, level-ups and opened blocks lead to applyAvailable, which locks or unlocks the
 * thing.
 */
#include "map/things/ThingCtrller.h"

#include <algorithm>
#include <cmath>

#include "config/ConfigManager.h"
#include "config/data/buildings.h"
#include "core/grid/CommonItemID.h"
#include "core/grid/MapMath.h"
#include "core/news/Session.h"
#include "core/time/Defer.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/ID.h"
#include "items/town/BlockProxy.h"
#include "items/town/TownLook.h"
#include "items/town/UserDataManager.h"
#include "map/ground/CellMarks.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/MapStatus.h"
#include "map/things/ManipulateUI.h"
#include "map/things/ThingRotate.h"
#include "platform/base/Clock.h"
#include "platform/input/Input.h"
#include "platform/scene/Camera.h"
#include "platform/skeleton/SkeletonAnimation.h"
#include "platform/sprites/MapSprite.h"
#include "render/SpriteX.h"
#include "render/ThingDepth.h"
#include "render/ThingDepthManager.h"
#include "ui/drag/tk2dUIItemWrapper.h"
#include "ui/tips/SelectedShineAnimation.h"

REFLECT(ThingCtrller, Component, ControlUnlockByLevelUp, PutCallBack, OPTIONAL(uiItem, uiTweener, m_Collider))

using KelEngine::UI::UIModule;

void ThingCtrller::Awake()
{
  // References that are already set are kept, and only empty ones are looked up. The collider is
  // taken from the object of the touch item, which needn't be this one.
  if (!uiItem) uiItem = object()->Get<TouchItem>();
  if (!uiTweener) uiTweener = object()->Get<tk2dUITweenItemX>();
  if (!m_Collider && uiItem) m_Collider = uiItem->object()->Get<Collider>();
  if (MapCtrller::I) MapCtrller::I->UnlockBlockCallback += {this, &ThingCtrller::handleBlockUnlocked};
  // Without a touch item it can't be pressed, but it still hears of unlocked blocks, as that
  // listener was added above.
  if (!uiItem) return;
  tk2dUIItemWrapper::AddClick(uiItem->object(), {this, &ThingCtrller::callOnClicked});
  tk2dUIItemWrapper::AddDown(uiItem->object(), {this, &ThingCtrller::ButtonDown});
  tk2dUIItemWrapper::AddRelease(uiItem->object(), {this, &ThingCtrller::ButtonUp});
}

void ThingCtrller::OnEnable()
{
  // Enabling can happen more than once and nothing is taken off on disabling, so AddOnce keeps it
  // at one subscription until OnDestroy.
  UserDataManager::Automatic()->OnUserLevelChangedCallback.AddOnce({this, &ThingCtrller::handleOnLevelUp});
}

void ThingCtrller::OnDestroy()
{
  TouchItems::onInputUpdate -= {this, &ThingCtrller::updateThingPosition};
  // A thing destroyed in the middle of a drag would otherwise leave MapStatus in its drag state.
  if (isUnderManipulate) MapStatus::Instance()->LeaveDrag();
  if (marks_) marks_->object()->Destroy();
  ThingDepthManager::Instance()->DelThing(this);
  // OnEnable subscribed through Automatic(), which may have given the manager of either mode, so
  // the handler is taken off both.
  for (const GameMode mode : {GameMode::Self, GameMode::Other}) {
    UserDataManager::Same(mode)->OnUserLevelChangedCallback -= {this, &ThingCtrller::handleOnLevelUp};
  }
  if (MapCtrller::I) MapCtrller::I->UnlockBlockCallback -= {this, &ThingCtrller::handleBlockUnlocked};
}

void ThingCtrller::SetItem(const PutItemPtr& item)
{
  // A null item only empties `put`, while buildingConfig keeps its row. That's why CanMove and
  // CanRecycle test both.
  put = item;
  if (!put) return;
  applyAvailable(UserDataManager::Automatic()->UserLevel());
  OnSetOrient(put->orient());
  if (!UseNewDepth()) ReDepth(put->startGrid());
  const auto* row = put->buidlingInfo ? put->buidlingInfo->buildingConfig : nullptr;
  // The first two numbers are the sizes along x and y in cells. A row with fewer leaves the
  // collider as it is.
  if (_IsResizeCollider() && row && row->areas.size() >= 2) _ResizeCollider(row->areas[0], row->areas[1]);
  PutCallBack(put);
  buildingConfig = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, put->itemDefId());
}

std::optional<Grid> ThingCtrller::sGrid() const
{
  return put ? std::optional<Grid>(put->startGrid()) : std::nullopt;
}

std::optional<Grid> ThingCtrller::eGrid() const
{
  return put ? std::optional<Grid>(put->endGrid()) : std::nullopt;
}

// Locked things

void ThingCtrller::applyAvailable(int lv)
{
  if (ControlUnlockByLevelUp) apply(getUnLockInfo(lv));
}

bool ThingCtrller::getUnLockInfo(int lv)
{
  // Closed land ends the test early, and then defConfig isn't looked up either.
  return IsBlockUnlock() && IsItemUnlock(lv);
}

bool ThingCtrller::IsBlockUnlock() const
{
  const auto block = put ? BlockProxy::Automatic()->GetBlockByGrid(put->startGrid()) : nullptr;
  // No item, or a cell that belongs to no block, counts as open land.
  return !block || block->bUnlock;
}

bool ThingCtrller::IsItemUnlock(int)
{
  defConfig = ConfigManager::Find(&Module_item_defConfig::itemDefId, put ? put->itemDefId() : 0);
  // An item without a definition row stays locked, the opposite of a missing block.
  return defConfig && UserDataManager::Automatic()->UserLevel() >= defConfig->unlockLv;
}

// A locked thing loses its colliders, so it gets no touches, but it turns grey only if its
// building row has isDisable. With isDisable false it is locked and keeps its colours. SetGray is
// also called with false, which takes the grey away again after unlocking.
void ThingCtrller::apply(bool isAvailable)
{
  for (const auto& collider : object()->GetInChildren<Collider>()) collider->SetEnabled(isAvailable);
  const auto* row = put && put->buidlingInfo ? put->buidlingInfo->buildingConfig : nullptr;
  const bool isGray = !isAvailable && row && row->isDisable;
  for (const auto& sprite : object()->GetInChildren<MapSprite>()) SpriteX::SetGray(sprite, isGray);
  for (const auto& skeleton : object()->GetInChildren<SkeletonAnimation>())
    SpriteX::SetGray(skeleton, isGray);
}

void ThingCtrller::handleOnLevelUp(const UserLevelChangedData& data)
{
  applyAvailable(data.newLevel);
}

void ThingCtrller::handleBlockUnlocked(const std::shared_ptr<BlockInfo>&)
{
  // The block is read one frame later, when the other listeners of this callback have run too.
  Defer::Frames(1, {this, [this] { applyAvailable(UserDataManager::Automatic()->UserLevel()); }});
}

// Touches

bool ThingCtrller::IsInteractable() const
{
  return Session::Available();
}

void ThingCtrller::ButtonDown()
{
  // A press is also ignored while the thing is already dragged, so a second touch can't restart
  // the countdown or move the point where the press began.
  if (!enabled() || !IsInteractable() || MapStatus::Instance()->isOverUI || isUnderManipulate) return;
  m_IsCheckMove = true;
  m_LastPressPosition = Input::AveragePosition();
  // Clearing m_HasExitManipulateMode arms exitManipulate for this press. If it stayed true,
  // exitManipulate would return at once and the drag would never end.
  m_HasExitManipulateMode = isLongPress_ = false;
  countDownCoroutine = AwaitLongPress();
  StartRoutine(countDownCoroutine);
  SendGuideMessage("OnDownThing");
}

Routine ThingCtrller::AwaitLongPress()
{
  co_await Seconds(PressDuration);
  enterManipulateMode();
}

void ThingCtrller::enterManipulateMode()
{
  // Set even if the bar then doesn't open, because ButtonUp needs it to explain why nothing was
  // lifted.
  isLongPress_ = true;
  showManipulateUI({this, &ThingCtrller::enterManipulate},
                   static_cast<int>(ManipulateUI::ManipulateType::PressTime));
}

// Opens the bar over the thing. `callback` is called when the finger has rested long enough.
void ThingCtrller::showManipulateUI(const Delegate<void()>& callback, int viewType)
{
  m_IsCheckMove = false;  // from now on moving the finger doesn't end the press
  if (!put) return;
  const bool canMove = CanMove(), canRecycle = CanRecycle(),
             canRotate = CanRotate() && put->subtype() != CommonItemID::Windows_Subtype;
  if (!(canMove || canRotate || canRecycle) || !Session::Available()) return;
  if (!UIModule::Exists(WindowName::ManipulateUI)) return;
  // Listening has to begin before Open, or an event sent during the opening would be missed and
  // `ui` would stay empty.
  UIModule::OnOpenEvent.AddOnce({this, &ThingCtrller::onUIOpen});
  UIModule::Instance()
      ->GetWindow(WindowName::ManipulateUI)
      ->Open({viewType, Ref<ThingCtrller>(this), canMove, canRotate, canRecycle, callback});
}

void ThingCtrller::onUIOpen(KelEngine::UI::UIController* window)
{
  // Another window may open in the meantime. It has no ManipulateUI and leaves `ui` unchanged.
  if (const auto bar = window->object()->Get<ManipulateUI>()) ui = bar;
}

bool ThingCtrller::HasFingerStrayed() const
{
  // The distance stays squared and is compared with MoveDelta times the DPI factor. At factor 1 a
  // way of (7, 3) gives 58 and is still a rest, while (7, 4) gives 65, more than 60, and has
  // strayed.
  const Vec2 way = Input::AveragePosition() - m_LastPressPosition;
  return way.x * way.x + way.y * way.y > MoveDelta * Input::DpiFactor();
}

// Tells the player why a long press doesn't lift a thing.
void ThingCtrller::ExplainLongPress()
{
  // If at least one action is possible the bar has opened and needs no explanation.
  if (!put || !Session::Available() || CanMove() || CanRotate() || CanRecycle()) return;
  PlayScale();
  const auto isCropHere = [this](const ThingOnMap& thing) {
    return thing.Type == ThingType::Flower && thing.Start == put->startGrid();
  };
  const bool hasCrop = MapCtrller::I && MapCtrller::I->GetThingOnMap(isCropHere);
  Tell::Message(hasCrop ? "thing_hint_harvest" : "thing_hint_stays");
}

void ThingCtrller::CheckButtonUp()
{
  // Before the long press a straying finger ends the press, so the thing isn't lifted by somebody
  // who pans the map. Once showManipulateUI has cleared m_IsCheckMove, the finger may move freely.
  if (m_IsCheckMove && HasFingerStrayed()) ButtonUp();
  const auto fingers = std::ranges::count(Input::touches, false, &Touch::isResting);
  // A second finger ends a press as well as a drag. When ButtonUp goes through it clears both
  // flags, so the tests below don't release the thing twice.
  if ((isUnderManipulate || m_IsCheckMove) && fingers > 1) ButtonUp();
  if (isUnderManipulate && fingers == 0) ButtonUp();
}

void ThingCtrller::ButtonUp()
{
  if (!IsInteractable()) return;
  m_IsCheckMove = false;
  // Only a long press that neither lifted the thing nor strayed gets an explanation. The exchange
  // clears the flag in any case, so it can't reach the next press.
  if (std::exchange(isLongPress_, false) && !isUnderManipulate && !HasFingerStrayed()) ExplainLongPress();
  // This must come before exitManipulate, which clears isUnderManipulate. snapToGrid needs that
  // flag to know that there is something to put down, and so does the effect below.
  snapToGrid();
  if (isUnderManipulate) PlayMoveEFX();
  exitManipulate();
  // Comes after snapToGrid, which clears OrientChanged when the thing returns to its old place.
  // After a successful move the request carries the new cells.
  if (put && put->OrientChanged) SendRotation();
  SendGuideMessage("OnUpThing");
}

void ThingCtrller::exitManipulate()
{
  // ButtonUp and callOnClicked can both arrive for one press, and only the first of them does the
  // work.
  if (std::exchange(m_HasExitManipulateMode, true)) return;
  MapStatus::Instance()->LeaveDrag();
  if (hlAnim) hlAnim->Stop();
  StopRoutine(countDownCoroutine);
  // Reads isUnderManipulate, so it has to stay above the line that clears it. The argument is true
  // only if the press ended before the thing was lifted.
  if (ui) ui->StopEntering(!isUnderManipulate);
  UIModule::OnOpenEvent -= {this, &ThingCtrller::onUIOpen};
  isUnderManipulate = false;
}

void ThingCtrller::callOnClicked()
{
  const auto camera = TouchCamera::main();
  if (camera && camera->pannedLastFrame()) return;
  if (!IsInteractable()) return Introduce();
  isLongPress_ = false;
  exitManipulate();
  // exitManipulate may have returned early, so the countdown is stopped here as well.
  StopRoutine(countDownCoroutine);
  CloseTools();
  ForceClick(false);
  if (_PlayDefaultClickSound()) SoundFX::Instance()->PlayFx(Sound::Sound_Building_ClickDefault);
}

// Scissors, seeds and other tools hang beside their plant or the mine, and the camera may now move away from
// it.
void ThingCtrller::CloseTools() const
{
  const ThingType type = put ? put->type() : ThingType::DefaultGrid;
  if (type == ThingType::Field || type == ThingType::Flower || type == ThingType::Trees) return;
  for (const char* window : {WindowName::PlantUI, WindowName::TreeUI, WindowName::MinePanel}) {
    if (UIModule::Instance()->IsOpen(window)) UIModule::Instance()->CloseWindow(window);
  }
}

void ThingCtrller::Describe()
{
  PlayScale();
  Tell::Message(ID::ItemDescription(put->itemDefId()));
}

// In other towns most things do nothing, so a tap only tells what they are.
void ThingCtrller::Introduce()
{
  const std::string words = Introduction();
  if (words.empty() || Session::Mode() != GameMode::Other) return;
  PlayScale();
  SoundFX::Instance()->PlayFx(Sound::Sound_Building_ClickDefault);
  Tell::Message(words);
}

std::string ThingCtrller::Introduction() const
{
  return put ? ID::ItemName(put->itemDefId()) : "";
}

void ThingCtrller::ForceClick(bool useCustomMove)
{
  if (!enabled()) return;
  if (WillWake()) TownLook::Renew();  // the player has found it without help
  OnClicked();
  ClickMove move;
  // The custom move runs in two cases: the caller asks for it, or a subclass returns false from
  // _UseDefaultMoveOnClick. Otherwise the camera moves only if needMove is set.
  if (useCustomMove || !_UseDefaultMoveOnClick(move)) return _OnCustomMoveOnClick();
  if (move.needMove) _DefaultMoveOnClick(move.dstPosition, move.offset, move.cameraZoom, move.callback);
}

void ThingCtrller::_DefaultMoveOnClick(Vec3 moveToPos, Vec2 offset, float cameraZoom,
                                       const Delegate<void()>& callback)
{
  if (Focus::I)
    Focus::I->FocusCameraOnWorldPos(Focus::MoveMode::Sin, moveToPos, offset, cameraZoom, callback);
}

bool ThingCtrller::_UseDefaultMoveOnClick(ClickMove& move)
{
  move.needMove = MapCtrller::I && MapCtrller::I->NeedMoveThingToCenterArea(this, move.dstPosition);
  // True means that the default rule applies, even if the thing is already well in view. Whether
  // the camera moves is told by needMove alone.
  return true;
}

void ThingCtrller::OnClicked()
{
  // Waits a frame, so the message goes out after ForceClick has finished and the camera move has
  // been started.
  Defer::Frames(1, {this, [this] { SendGuideMessage("OnClickThing"); }});
}

void ThingCtrller::SendGuideMessage(const std::string& eventName)
{
  object()->Send(eventName);
}

// Place and size

void ThingCtrller::ReDepth(const Grid& grid)
{
  ThingDepthWrap::ReOrderDepths(object(), grid, put ? put->layer() : PutItemLayer::Building, 0);
}

void ThingCtrller::OnSetOrient(PutItemOrient orient)
{
  if (!put) return;
  if (buildingConfig && buildingConfig->position == 2 && MapCtrller::I)
    MapCtrller::I->UpdateDecroOrient(put->startGrid(), buildingConfig->layer, orient);
  // The start cell alone isn't enough to find the record, because a crop can start on the same
  // cell as the thing it stands on.
  const auto record = MapCtrller::I ? MapCtrller::I->GetThingOnMap([&](const ThingOnMap& thing) {
    return thing.DefID == put->itemDefId() && thing.Start == put->startGrid();
  })
                                    : nullptr;
  if (record) record->UpdateItem(*put);
  ThingRotateWrap::Rotate(object(), orient);
  if (uiTweener) uiTweener->UpdateOrient();
}

bool ThingCtrller::CanMove()
{
  return put && buildingConfig && buildingConfig->movable;
}

bool ThingCtrller::CanRecycle()
{
  return put && buildingConfig && buildingConfig->storable;
}

bool ThingCtrller::CanRotate()
{
  if (!put || !buildingConfig || !buildingConfig->rotatable || !MapCtrller::I) return false;
  // The turned footprint keeps its start cell. A thing that its row calls rotatable still can't
  // turn if the cells it would then cover aren't available.
  const Grid start = put->startGrid(), end = put->endGrid().RotateAround(start);
  return ShouldBeWithinFlowerShop() ? MapCtrller::I->IsFlowerShopAvailable(start, end, *put, object())
                                    : MapCtrller::I->IsAvailable(start, end, *put, object());
}

void ThingCtrller::_ResizeCollider(int xSize, int ySize)
{
  if (!m_Collider || m_Collider->shape != Collider::Shape::Polygon) return;
  // The points are in the object's own space, so the scale is divided out, without its sign
  // because a mirrored thing has a negative x. With a scale of 0.5 and sizes 3 and 2, k is 2 and
  // the sides are 6 XVector and 4 YVector, which appear as 3 by 2 cells on the map.
  const float k = std::abs(1 / object()->scale().x);
  const Vec2 x = MapMath::XVector * (k * static_cast<float>(xSize));
  const Vec2 y = MapMath::YVector * (k * static_cast<float>(ySize));
  m_Collider->center = {};
  m_Collider->points = {{0, 0}, x, x + y, y};
}

Vec3 ThingCtrller::ScreenPosition(bool atTop) const
{
  // While dragged the thing is measured at the cell below it, although `put` still has the old
  // place. From (2, 2) to (4, 3), held over (5, 5), the end becomes (7, 6). Needs an item and a
  // MapCtrller.
  const Grid from = put->startGrid(), shown = isUnderManipulate ? over_.value_or(from) : from;
  const Vec2 start = shown.Position(), end = (put->endGrid() - from + shown).Position();
  const float y = atTop ? std::max(start.y, end.y) : (start.y + end.y) / 2;
  return MapCtrller::I->tkCam->WorldToScreen({(start.x + end.x) / 2, y, 0});
}

Vec3 ThingCtrller::GetTopScreenPosByGrid() const
{
  return ScreenPosition(true);
}

Vec3 ThingCtrller::GetCenterScreenPosByGrid() const
{
  return ScreenPosition(false);
}

void ThingCtrller::PlayScale()
{
  StartRoutine(Bounce());
}

Routine ThingCtrller::Bounce()
{
  constexpr float seconds = 0.6f;
  // A mirrored thing has a negative x scale, and the bounce has to keep it or the picture would
  // flip.
  const float side = object()->localScale.x < 0 ? -1 : 1;
  const Vec3 from(1.2f * side, 1.2f, 1.2f), to(side, 1, 1);
  for (float time = 0; time < seconds;) {
    time += Clock::delta;
    // The curve 2s - s² is quick at first and slow at the end: after 0.3 seconds the share is 0.5,
    // the curve 0.75 and the size 1.05. Beyond 1 it would fall again, hence the limit.
    const float share = std::min(time / seconds, 1.0f);
    object()->localScale = from + (to - from) * (2 * share - share * share);
    co_await Frame();
  }
  object()->localScale = to;
}
