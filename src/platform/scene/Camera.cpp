/*
 * Converts points between world, viewport and screen, based on the rectangle that view() works out
 * anew at each call. The screen conversions go through those of the viewport, so both directions
 * rest on the same rectangle. Cameras join a shared list in Awake and leave it in OnDestroy, and
 * For searches that list by layer.
 */
#include "platform/scene/Camera.h"

#include <algorithm>

#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Object.h"

REFLECT(Camera, Component, layers, halfHeight, nearDistance, fieldOfView)

namespace {

std::vector<Camera*> cameras;

}  // namespace

float Camera::zoom() const
{
  // With a uiHeight of 1000, a halfHeight of 20 and a scale of 1, the view is 40 high, and 1000 /
  // 50 / 40 gives 0.5.
  return Screen::uiHeight() / 50 / view().height;
}

Rect Camera::view() const
{
  const Vec3 at = object()->position();
  // An animation may change the object's scale to show more or less for a while.
  const float height = (halfHeight > 0 ? 2 * halfHeight : Screen::uiHeight()) * object()->localScale.y;
  const float width = height * static_cast<float>(Screen::width) / static_cast<float>(Screen::height);
  return {at.x - width / 2, at.y - height / 2, width, height};
}

Vec3 Camera::WorldToViewport(Vec3 world) const
{
  const Rect seen = view();
  // There is no perspective: x and y don't depend on the depth, and z stays in world units.
  return {(world.x - seen.x) / seen.width, (world.y - seen.y) / seen.height,
          world.z - object()->position().z};
}

Vec3 Camera::ViewportToWorld(Vec3 viewport) const
{
  const Rect seen = view();
  return {seen.x + viewport.x * seen.width, seen.y + viewport.y * seen.height,
          object()->position().z + viewport.z};
}

Vec3 Camera::WorldToScreen(Vec3 world) const
{
  const Vec3 at = WorldToViewport(world);
  return {at.x * static_cast<float>(Screen::width), at.y * static_cast<float>(Screen::height), at.z};
}

Vec3 Camera::ScreenToWorld(Vec3 screen) const
{
  return ViewportToWorld({screen.x / static_cast<float>(Screen::width),
                          screen.y / static_cast<float>(Screen::height), screen.z});
}

bool Camera::Draws(std::string_view layer) const
{
  return std::find(layers.begin(), layers.end(), layer) != layers.end();
}

Ref<Camera> Camera::For(const Object& object)
{
  // If several cameras draw the layer, the one that woke first wins.
  for (Camera* camera : cameras) {
    if (camera->Draws(object.layer())) return camera;
  }
  return {};
}

const std::vector<Camera*>& Camera::all()
{
  return cameras;
}

void Camera::Awake()
{
  cameras.push_back(this);
}

void Camera::OnDestroy()
{
  // The list holds plain pointers, so a camera has to leave it before its memory is freed.
  std::erase(cameras, this);
}
