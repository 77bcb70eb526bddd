#pragma once

#include <initializer_list>
#include <utility>
#include <vector>

#include "core/grid/Grid.h"
#include "platform/base/Clock.h"
#include "platform/base/Delegate.h"
#include "platform/base/Enum.h"
#include "platform/input/TouchCamera.h"
#include "platform/scene/Object.h"

// Moves the map's camera to a place or a thing. When a finger moves the map, the camera jumps to its goal at
// once.
class Focus : public Component {
  REFLECTED
 public:
  MEMBER_ENUM(MoveMode, Sin, Linear)

  static Ref<Focus> I;
  float transitionDuration = 0.5f;

  float CurrentCameraZoom() const { return touchCamera_->zoom(); }
  void SetCurrentCameraZoom(float zoom) { touchCamera_->SetZoom(zoom); }
  float scale() const { return CurrentCameraZoom() / TouchCamera::defaultZoom; }

  void SetPosition(Vec3 newPosition);  // keeps the camera's own z
  Vec3 RectifyTargetPos(Vec3 newPosition) const;
  void setMode(MoveMode m);

  // Moves until `pos` lies under a point of the screen, given as its offset from the middle. A zoom of -1
  // changes nothing.
  void FocusCameraOnWorldPos(MoveMode m, Vec3 pos, Vec2 offset = {}, float cameraZoom = -1,
                             const Delegate<void()>& transitionEndCallback = {});
  void FocusCameraOnTransform(MoveMode m, const Ref<Object>& target, bool isImmediatly = false,
                              Vec2 offset = {});
  // Moves just far enough to show a square above the thing.
  void MoveCameraContainsTransform(MoveMode m, const Ref<Object>& target, float size,
                                   bool isImmediatly = false, Vec2 offset = {});
  // Moves and zooms out until all these areas are well visible. Each has its first and its last cell. If they
  // are visible already, the camera stays.
  void ShowAll(const std::vector<std::pair<Grid, Grid>>& areas);
  // Moves just far enough to show these areas beside a window. The window covers the left or the lower edge
  // of the screen, this far in units of layouts, or the right edge if `window.x` is negative. If there is too
  // little room, the last area counts most.
  void ShowBeside(Vec2 window, std::initializer_list<Bounds> areas);
  // For what the game shows by itself. Until a little later the player can't know what is under the finger,
  // so a tap on the town does nothing.
  void FlyTo(Vec2 place, float cameraZoom, Vec2 offset = {});
  bool isFlying() const { return Clock::time < fliesUntil_; }
  void StopFocus();
  bool isMoving() const { return isTransitionStarted || attachedTo_; }
  // Where the camera is, or where its present movement ends.
  Vec2 goal() const { return (isTransitionStarted ? posTransitionEnd : object()->position()).xy(); }
  float zoomGoal() const
  {
    return isTransitionStarted && cameraZoomEnd != -1 ? cameraZoomEnd : CurrentCameraZoom();
  }

  void Attach(const Ref<Object>& to);  // follows this thing
  void Deattach() { attachedTo_ = {}; }

 protected:
  void Awake() override;
  void LateUpdate() override;

 private:
  float Progress(float share) const;
  void Follow();

  Ref<TouchCamera> touchCamera_;
  Ref<Camera> camera_;
  Ref<Object> attachedTo_;
  Vec3 attachedAt_;  // position of the thing in the last frame
  Vec3 posTransitionStart, posTransitionEnd;
  double timeTransitionStart = 0;
  bool isTransitionStarted = false;
  double fliesUntil_ = 0;
  MoveMode mode = MoveMode::Sin;
  Delegate<void()> m_TransitionEndCallback;
  float cameraZoomStart = 0, cameraZoomEnd = -1;
};
