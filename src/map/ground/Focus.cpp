/*
 * Moves the map's camera by timed transitions or by jumps. Methods that show something work out a
 * goal and, unless they jump, hand it to FocusCameraOnWorldPos, which records start, end and zoom.
 * LateUpdate then carries the camera along frame by frame and runs the callback at the end. Attach
 * and Follow work beside this and tie the camera to a moving thing. Awake has to run first, as it
 * fills the camera references that the calculations read.
 */
#include "map/ground/Focus.h"

#include <algorithm>
#include <cmath>

#include "core/grid/MapMath.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Camera.h"

REFLECT(Focus, Component, transitionDuration)

Ref<Focus> Focus::I;

void Focus::Awake()
{
  I = this;
  touchCamera_ = object()->Get<TouchCamera>();
  camera_ = object()->Get<Camera>();
}

void Focus::SetPosition(Vec3 newPosition)
{
  object()->SetPosition({newPosition.x, newPosition.y, object()->position().z});
}

Vec3 Focus::RectifyTargetPos(Vec3 newPosition) const
{
  // Unlike std::clamp, this stays defined if the bounds cross: with low 5 and high 3, a value of 4
  // gives 3 and a value of 2 gives 5.
  const auto held = [](float value, float low, float high) {
    if (value > high) return high;
    return std::max(value, low);
  };
  const Vec2 low = touchCamera_->boundsMin(), high = touchCamera_->boundsMax();
  return {held(newPosition.x, low.x, high.x), held(newPosition.y, low.y, high.y), newPosition.z};
}

void Focus::setMode(MoveMode m)
{
  mode = m;
  // Each new mode overwrites the duration, so a different one has to be set after the call that
  // starts the movement.
  transitionDuration = m == MoveMode::Sin ? 0.5f : 1;
}

void Focus::FocusCameraOnWorldPos(MoveMode m, Vec3 pos, Vec2 offset, float cameraZoom,
                                  const Delegate<void()>& transitionEndCallback)
{
  setMode(m);
  // Replaces the callback of a movement that is still running; that one is then never called.
  m_TransitionEndCallback = transitionEndCallback;
  timeTransitionStart = Clock::time;
  if (cameraZoom == -1 && isTransitionStarted) cameraZoom = cameraZoomEnd;  // it must not stop halfway
  isTransitionStarted = true;
  posTransitionStart = object()->position();
  const Vec2 middle(static_cast<float>(Screen::width) / 2, static_cast<float>(Screen::height) / 2);
  // The world point that now lies under the wanted point of the screen. The camera has to travel
  // by the difference between `pos` and this point.
  const Vec3 there = touchCamera_->PlanePoint(middle + offset * scale());
  posTransitionEnd = RectifyTargetPos(posTransitionStart + Vec3(pos.x - there.x, pos.y - there.y));
  cameraZoomStart = CurrentCameraZoom();
  cameraZoomEnd =
      cameraZoom == -1 ? -1 : std::clamp(cameraZoom, touchCamera_->minZoom, touchCamera_->maxZoom);
  fliesUntil_ = 0;
}

void Focus::StopFocus()
{
  // The camera stays where it is, and the callback isn't called.
  isTransitionStarted = false;
  fliesUntil_ = 0;
}

void Focus::FlyTo(Vec2 place, float cameraZoom, Vec2 offset)
{
  // With the 0.5 that setMode gives for Sin, isFlying() holds until 0.65 after the start.
  // FocusCameraOnWorldPos resets fliesUntil_, so it can only be set after that call.
  constexpr double reaction = 0.15;
  FocusCameraOnWorldPos(MoveMode::Sin, Vec3(place), offset, cameraZoom);
  // Measured from the recorded goal, as RectifyTargetPos may have shortened the way at the edge of
  // the map.
  const float way = (posTransitionEnd - posTransitionStart).length();
  const bool zooms = std::abs(cameraZoomEnd - cameraZoomStart) >= 0.001f;
  if (way < 0.3f && !zooms) return StopFocus();
  // After a short way the finger is still on the same thing.
  if (way > 3 || zooms) fliesUntil_ = Clock::time + transitionDuration + reaction;
}

void Focus::FocusCameraOnTransform(MoveMode m, const Ref<Object>& target, bool isImmediatly, Vec2 offset)
{
  setMode(m);
  if (!target) return;
  // SetPosition knows no bounds, so the jump has to apply them here; the other path gets them in
  // FocusCameraOnWorldPos.
  if (isImmediatly) return SetPosition(RectifyTargetPos(target->position()));
  FocusCameraOnWorldPos(m, target->position(), offset);
}

void Focus::MoveCameraContainsTransform(MoveMode m, const Ref<Object>& target, float size, bool isImmediatly,
                                        Vec2 offset)
{
  setMode(m);
  if (!target) return;
  const Rect view = camera_->view();
  const Vec2 middle(view.x + view.width / 2, view.y + view.height / 2);
  const Vec2 square(target->position().x, target->position().y + size / 2);
  const Vec2 away = square - middle;
  // A square right in the middle needs no movement, and `longest` would be zero in the division
  // below.
  if (away == Vec2()) return;
  // The point where a line from the view's middle leaves the square on its far side.
  const float longest = std::max(std::abs(away.x), std::abs(away.y));
  // In a view from 0 to 10 on both axes, a square of size 2 around (12, 5) has its far point at
  // (13, 5). The nearest visible point is (10, 5), so the camera moves 3 to the right.
  const Vec2 edge = square + away * (size / 2 / longest);
  const Vec2 nearest(std::clamp(edge.x, view.x, view.x + view.width),
                     std::clamp(edge.y, view.y, view.y + view.height));
  const Vec2 way = edge - nearest;
  if (way == Vec2()) return;
  const Vec3 goal = object()->position() + Vec3(way);
  if (isImmediatly) return SetPosition(goal);
  FocusCameraOnWorldPos(m, goal, offset);
}

void Focus::ShowAll(const std::vector<std::pair<Grid, Grid>>& areas)
{
  constexpr float share = 0.75f;  // of the screen; the buttons are outside
  Bounds all;
  for (const auto& [first, last] : areas) all.Add(MapMath::AreaOf(first, last));
  if (all.empty()) return;
  const Rect view = camera_->view();
  const Vec2 room(share * view.width, share * view.height);
  const Vec3 size = all.size(), way = all.center() - Vec3(view.center());
  // Doubling the distance between the centres checks the farther side. With a room of 15, a size
  // of 9 stays put at a distance of 2 (13), but not at 4 (17).
  if (std::abs(way.x) * 2 + size.x <= room.x && std::abs(way.y) * 2 + size.y <= room.y) return;
  // The 1 in the list prevents zooming in. An area twice as wide as the room gives 0.5.
  const float closer = std::min({1.0f, room.x / size.x, room.y / size.y});
  FlyTo(all.center().xy(), CurrentCameraZoom() * closer);
}

void Focus::ShowBeside(Vec2 window, std::initializer_list<Bounds> areas)
{
  constexpr float side = 40, bar = 60;  // the edges without a window
  // The present movement may still go on, so this looks from its end.
  const float closer = CurrentCameraZoom() / zoomGoal();
  // Half of what the camera will see at its goal. If the zoom is still to double, `closer` is 0.5
  // and the view half as large as now.
  const Vec2 half = Vec2(camera_->view().width, camera_->view().height) * (closer / 2);
  const float unit = 2 * half.y / Screen::uiHeight();
  // Both corners of the free place are measured from the middle of the view. A negative window.x
  // loses against `side` here and counts for the right edge below.
  const Vec2 low = Vec2(std::max(window.x, side), std::max(window.y, side)) * unit - half;
  const Vec2 high = half - Vec2(std::max(-window.x, side), bar) * unit;
  // The way along one axis. An area that is larger than the free place fills it. If only a little of it is
  // hidden, the town had better stay.
  const auto way = [](float first, float last, float from, float to) {
    // The two shifts that align the area with either end of the free place; clamping 0 between
    // them gives the smallest that suffices. For an area from 8 to 12 and a place from 0 to 10
    // they are 2 and 8, so it moves by 2. The braces matter: with a list minmax returns values,
    // otherwise references to temporaries.
    const auto [least, most] = std::minmax({last - to, first - from});
    const float needed = std::clamp(0.0f, least, most);
    return std::abs(needed) * 6 > last - first ? needed : 0;
  };
  Vec2 middle = goal();
  for (const Bounds& area : areas) {
    if (area.empty()) continue;
    // Each area is measured from the middle that the earlier ones have already shifted, which is
    // why the last one prevails.
    middle += {way(area.min.x, area.max.x, middle.x + low.x, middle.x + high.x),
               way(area.min.y, area.max.y, middle.y + low.y, middle.y + high.y)};
  }
  if ((middle - goal()).length() > unit) FocusCameraOnWorldPos(MoveMode::Sin, Vec3(middle));
}

void Focus::LateUpdate()
{
  Follow();
  const bool isTouched = touchCamera_->isPanning() || touchCamera_->isPinching();
  // Dates the start back by a whole duration, so that a running transition reaches its end further
  // down in this same frame.
  if (isTouched) timeTransitionStart = Clock::time - transitionDuration;
  if (!isTransitionStarted) return;
  const float elapsed = Clock::time - timeTransitionStart;
  if (elapsed < transitionDuration) {
    const float progress = Progress(elapsed / transitionDuration);
    SetPosition(posTransitionStart +
                (posTransitionEnd - posTransitionStart) * std::clamp(progress, 0.0f, 1.0f));
    if (cameraZoomEnd != -1)
      SetCurrentCameraZoom(cameraZoomStart + progress * (cameraZoomEnd - cameraZoomStart));
    return;
  }
  SetPosition(posTransitionEnd);
  if (cameraZoomEnd != -1) SetCurrentCameraZoom(cameraZoomEnd);
  isTransitionStarted = false;
  // Taken out before the call, and after isTransitionStarted is cleared, so that the callback can
  // start another movement with a callback of its own.
  const auto callback = std::exchange(m_TransitionEndCallback, {});
  callback();
}

float Focus::Progress(float share) const
{
  constexpr float pi = 3.1415927f;
  // The sine starts and ends gently: a share of 0.25 gives about 0.15, 0.5 gives 0.5 and 1 gives
  // 1.
  return mode == MoveMode::Linear ? share : std::sin(share * pi - pi / 2) * 0.5f + 0.5f;
}

void Focus::Attach(const Ref<Object>& to)
{
  if (!to) return;
  attachedTo_ = to;
  attachedAt_ = to->position();
  SetPosition(attachedAt_);
}

// The camera isn't a child of the thing: it would be destroyed together with it.
void Focus::Follow()
{
  if (!attachedTo_) return;
  const Vec3 now = attachedTo_->position();
  // Adds only the thing's own movement since the last frame, so a distance that the camera has
  // gained from it remains.
  SetPosition(object()->position() + now - attachedAt_);
  attachedAt_ = now;
}
