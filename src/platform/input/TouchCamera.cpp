/*
 * Turns the touches and the mouse wheel of a frame into movement and zoom of the camera that woke
 * last. New fingers are told first, then the view moves, then the lifting is told, so a press is
 * still placed with the old view. FollowFingers chooses pinch, pan or glide by the number of
 * fingers, and their movements go through MoveBy, which keeps the bounds. Pan measures `speed_`,
 * and Glide uses it up.
 */
#include "platform/input/TouchCamera.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Scene.h"

REFLECT(TouchCamera, Component, minZoom, maxZoom, onFingerDown, onFingerUp)

namespace {

constexpr float wheelStep = 1.1f;
constexpr float speedMemory = 0.05f;  // the speed at the end is measured over this many seconds
constexpr float glideTime = 0.2f;     // seconds until the map has lost most of its speed

Ref<TouchCamera> mainCamera;

}  // namespace

Ref<TouchCamera> TouchCamera::main()
{
  return mainCamera;
}

void TouchCamera::Awake()
{
  mainCamera = this;
  SetZoom(defaultZoom);
}

Ref<Camera> TouchCamera::camera() const
{
  return object()->Get<Camera>();
}

float TouchCamera::zoom() const
{
  return camera() ? camera()->zoom() : defaultZoom;
}

void TouchCamera::SetZoom(float zoom)
{
  if (!camera()) return;
  // The zoom divides the height, so a larger one shows less: with a `uiHeight` of 640, zoom 0.5
  // gives 12.8 and zoom 1 gives 6.4.
  camera()->halfHeight = Screen::uiHeight() / 100 / std::clamp(zoom, minZoom, maxZoom);
}

void TouchCamera::SetBounds(Vec2 lowerLeft, Vec2 upperRight)
{
  boundsMin_ = lowerLeft;
  boundsMax_ = upperRight;
  // Moves by nothing, but clamps a camera that is outside the new bounds.
  MoveBy({});
}

Vec3 TouchCamera::PlanePoint(Vec2 screenPoint) const
{
  if (!camera()) return {};
  const Vec3 world = camera()->ScreenToWorld(Vec3(screenPoint));
  return {world.x, world.y, 0};
}

void TouchCamera::Process()
{
  const auto touchCamera = main();
  if (!touchCamera) return;
  for (size_t i = 0; i < Input::touches.size(); i++) {
    const Touch touch = Input::touches[i];
    if (touch.hasBegun) {
      touchCamera->lastFinger_ = touch.id;
      Guard(touchCamera->object().get(),
            [&] { touchCamera->onFingerDown(touchCamera->PlanePoint(touch.position)); });
    }
  }
  if (touchCamera) touchCamera->FollowFingers();
  for (size_t i = 0; i < Input::lifted.size(); i++) {
    const Touch touch = Input::lifted[i];
    if (!touchCamera) return;
    if (touch.id != touchCamera->lastFinger_) continue;
    Guard(touchCamera->object().get(),
          [&] { touchCamera->onFingerUp(touchCamera->PlanePoint(touch.position)); });
  }
}

void TouchCamera::FollowFingers()
{
  pannedLastFrame_ = isPanning_;
  auto touches = Input::touches;
  std::erase_if(touches, [](const Touch& touch) { return touch.isResting; });
  if (!isOn() || (mayMove && !mayMove())) {
    isPanning_ = isPinching_ = false;
    speed_ = {};
    return;
  }
  isPinching_ = touches.size() >= 2;
  if (isPinching_) {
    isPanning_ = false;
    const Touch &a = touches[0], &b = touches[1];
    // Without its delta, a finger is where it was in the last frame. A distance that grows from
    // 200 to 220 pixels gives the factor 1.1.
    const float before = (a.position - a.delta - b.position + b.delta).length();
    const float now = (a.position - b.position).length();
    const Vec2 middle = (a.position + b.position) / 2;
    const Vec2 middleBefore = (a.position - a.delta + b.position - b.delta) / 2;
    MoveBy((PlanePoint(middleBefore) - PlanePoint(middle)).xy());
    if (before > 1 && now > 1) Pinch(middle, now / before);
  } else if (touches.size() == 1) {
    Pan(touches[0]);
  } else {
    isPanning_ = false;
    Glide();
  }
  if (isPinching_) speed_ = {};
  if (Input::wheel != 0) Pinch(Input::mousePosition, std::pow(wheelStep, Input::wheel));
  // Taken after the wheel, too, so that only a move by other code ends the glide.
  leftAt_ = object()->localPosition;
}

void TouchCamera::Pan(const Touch& touch)
{
  isPanning_ = isPanning_ || touch.isDrag;
  if (!isPanning_) {
    speed_ = {};
    return;
  }
  const Vec2 way = (PlanePoint(touch.position - touch.delta) - PlanePoint(touch.position)).xy();
  MoveBy(way);
  // The speed approaches that of this frame: 0.01 s count for a fifth, and 0.05 s or more replace
  // the old speed. So a finger that rests before it is lifted leaves hardly any glide.
  speed_ += (way / std::max(Clock::delta, 0.001f) - speed_) * std::min(1.0f, Clock::delta / speedMemory);
}

void TouchCamera::Glide()
{
  if (object()->localPosition != leftAt_) speed_ = {};
  MoveBy(speed_ * Clock::delta);
  // After 0.2 s about 37% of the speed is left, however long the frames are.
  speed_ *= std::exp(-Clock::delta / glideTime);
}

// Zooms. The point of the map at `middle` stays at the same place.
void TouchCamera::Pinch(Vec2 middle, float factor)
{
  const Vec3 before = PlanePoint(middle);
  SetZoom(zoom() * factor);
  MoveBy((before - PlanePoint(middle)).xy());
}

void TouchCamera::MoveBy(Vec2 world)
{
  Vec3& at = object()->localPosition;
  // If the upper bound is below the lower one, the lower one counts, as `std::clamp` needs ordered
  // limits.
  at.x = std::clamp(at.x + world.x, boundsMin_.x, std::max(boundsMin_.x, boundsMax_.x));
  at.y = std::clamp(at.y + world.y, boundsMin_.y, std::max(boundsMin_.y, boundsMax_.y));
}
