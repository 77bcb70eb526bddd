#pragma once

#include "platform/base/Event.h"
#include "platform/base/Vector.h"
#include "platform/scene/Component.h"

class Camera;
struct Touch;

// Moves the camera beside it by fingers: one pans, and the point of the map stays under it; two pinch about
// their middle; the wheel does so about the pointer. A map that was thrown glides on until it is touched or
// the camera is moved by others. Its centre stays within the bounds.
class TouchCamera : public Component {
  REFLECTED
 public:
  static constexpr float defaultZoom = 0.5f;  // a cell is 64 x 32 units of the interface
  float minZoom = 0.25f, maxZoom = 1;
  Event<Vec3> onFingerDown, onFingerUp;  // points of the map; told whether it may move or not
  Delegate<bool()> mayMove;

  float zoom() const;
  void SetZoom(float zoom);
  void SetBounds(Vec2 lowerLeft, Vec2 upperRight);
  Vec2 boundsMin() const { return boundsMin_; }
  Vec2 boundsMax() const { return boundsMax_; }
  bool isPanning() const { return isPanning_; }
  bool isPinching() const { return isPinching_; }
  bool pannedLastFrame() const { return pannedLastFrame_; }
  Vec3 PlanePoint(Vec2 screenPoint) const;  // on the map, z 0

  static Ref<TouchCamera> main();
  static void Process();  // each frame, after the map things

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
  Vec2 speed_;   // of the camera under a panning finger, and in the glide after it
  Vec3 leftAt_;  // by the last frame: others may move the camera too
};
