#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Vector.h"
#include "platform/scene/Component.h"

// Shows the layers it lists. The picture of the map's camera lies under that of the widgets' one.
class Camera : public Component {
  REFLECTED
 public:
  std::vector<std::string> layers;
  float halfHeight = 0;  // world units from the middle to the upper edge; 0: those of the interface
  float nearDistance = 0.3f;
  float fieldOfView = 60;

  float zoom() const;  // of the map; at 0.5, the usual one, 25 units of the interface show one of the map
  // Screen points: pixels, origin lower left; z is the distance before the camera.
  Vec3 WorldToScreen(Vec3 world) const;
  Vec3 ScreenToWorld(Vec3 screen) const;
  Vec3 WorldToViewport(Vec3 world) const;  // 0..1
  Vec3 ViewportToWorld(Vec3 viewport) const;
  Rect view() const;  // what it sees, in the world

  bool Draws(std::string_view layer) const;

  static Ref<Camera> For(const Object& object);  // the one that draws the object's layer
  static const std::vector<Camera*>& all();      // in the order of their waking

 protected:
  void Awake() override;
  void OnDestroy() override;
};
