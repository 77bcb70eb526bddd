#include "gallery/Finger.h"

#include "net/Defer.h"
#include "platform/input/Input.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"

bool Finger::Tap(const std::string& path)
{
  if (!Input::touches.empty()) return false;  // still on the last widget
  const Ref<Object> widget = Scene::Find(path);
  const auto camera = widget && widget->activeInScene() ? Camera::For(*widget) : Ref<Camera>();
  if (!camera) return false;
  Input::Put(1, camera->WorldToScreen(widget->position()).xy());
  Defer::Frames(3, [] { Input::Put(1, {}); });
  return true;
}
