/*
 * Scales the field of view from the value kept in Start, so repeated calls of AutoScale don't add
 * up.
 */
#include "map/ground/Camera3DScale.h"

#include <cmath>

#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Object.h"

REFLECT(Camera3DScale, Component)

void Camera3DScale::Start()
{
  if (const auto camera = object()->Get<Camera>()) mSrcFov = camera->fieldOfView;
  AutoScale();
}

void Camera3DScale::AutoScale()
{
  const auto camera = object()->Get<Camera>();
  if (!camera) return;
  const auto width = static_cast<float>(Screen::width), height = static_cast<float>(Screen::height);
  // A 1024 by 768 screen gives 960, a view 4/3 as large; 16:9 and wider keep 720.
  const float reference = height / width > 720.0f / 1280 ? std::round(height * 1280 / width) : 720;
  camera->fieldOfView = mSrcFov * reference / 720;
}
