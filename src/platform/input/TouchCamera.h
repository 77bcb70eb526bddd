#pragma once

#include "platform/base/Event.h"
#include "platform/base/Vector.h"
#include "platform/scene/Component.h"

class Camera;
struct Touch;

// Moves the camera on its object with touches. One finger moves the map. Two fingers zoom around their
// middle, and the mouse wheel zooms around the pointer. After a fast movement the map glides on until it is
// touched or other code moves the camera. The middle of the view stays inside the bounds.
class TouchCamera : public Component {
  REFLECTED
 public:
  static constexpr float defaultZoom = 0.5f;  // then a cell has 64 x 32 units of windows
  float minZoom = 0.25f, maxZoom = 1;
  // With points of the map; called even if the map can't be moved. Only the lifting of the finger that came
  // last is told, as others may just rest on the screen.
  Event<Vec3> onFingerDown, onFingerUp;
  Delegate<bool()> mayMove;

  float zoom() const;
  void SetZoom(float zoom);
  void SetBounds(Vec2 lowerLeft, Vec2 upperRight);
  Vec2 boundsMin() const { return boundsMin_; }
  Vec2 boundsMax() const { return boundsMax_; }
  bool isPanning() const { return isPanning_; }
  bool isPinching() const { return isPinching_; }
  bool pannedLastFrame() const { return pannedLastFrame_; }
  Vec3 PlanePoint(Vec2 screenPoint) const;  // the point on the map with z = 0

  static Ref<TouchCamera> main();
  static void Process();  // called each frame, after the things of the map

 protected:
  void Awake() override;

 private:
  void FollowFingers();
  void Pan(const Touch& touch);
  void Glide();
  void Pinch(Vec2 middle, float factor);
  void MoveBy(Vec2 world);
  Ref<Camera> camera() const;

  Vec2 boundsMin_{-1e6f, -1e6f}, boundsMax_{1e6f, 1e6f};
  bool isPanning_ = false, isPinching_ = false, pannedLastFrame_ = false;
  int lastFinger_ = 0;
  Vec2 speed_;   // while a finger moves the camera, and while it glides
  Vec3 leftAt_;  // position after the last frame, as other code may move the camera
};
