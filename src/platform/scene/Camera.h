#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Vector.h"
#include "platform/scene/Component.h"

// Shows the objects in its layers. The picture of the map's camera is behind that of the widgets' camera.
class Camera : public Component {
  REFLECTED
 public:
  std::vector<std::string> layers;
  float halfHeight = 0;  // units from the middle to the upper edge; 0 means as in windows
  float nearDistance = 0.3f;
  float fieldOfView = 60;

  float zoom() const;  // of the map; with the usual 0.5, one unit of the map has 25 units of windows
  // Points of the screen are pixels from the lower left corner. z is the distance from the camera.
  Vec3 WorldToScreen(Vec3 world) const;
  Vec3 ScreenToWorld(Vec3 screen) const;
  Vec3 WorldToViewport(Vec3 world) const;  // from 0 to 1
  Vec3 ViewportToWorld(Vec3 viewport) const;
  Rect view() const;  // the visible part of the world

  bool Draws(std::string_view layer) const;

  static Ref<Camera> For(const Object& object);  // the camera that draws this object
  static const std::vector<Camera*>& all();      // in the order in which they became active

 protected:
  void Awake() override;
  void OnDestroy() override;
};
