#include "gallery/Finger.h"

#include <vector>

#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/UIBasePanel.h"
#include "platform/drawing/Screen.h"
#include "platform/input/HitTest.h"
#include "platform/input/Input.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"

namespace {

// The middle first, then points around it.
std::vector<Vec2> PointsOn(const Object& object, const std::vector<Ref<Collider>>& colliders,
                           const Camera& camera)
{
  if (colliders.empty()) return {camera.WorldToScreen(object.position()).xy()};
  const Bounds bounds = colliders[0]->localBounds();
  const Vec3 middle = (bounds.min + bounds.max) / 2, reach = (bounds.max - bounds.min) / 2;
  std::vector<Vec2> points;
  for (const float part : {0.0f, 0.4f, 0.8f}) {
    for (const Vec2 way : {Vec2(0, 0), Vec2(0, 1), Vec2(0, -1), Vec2(1, 0), Vec2(-1, 0), Vec2(1, 1),
                           Vec2(-1, 1), Vec2(1, -1), Vec2(-1, -1)}) {
      const Vec3 local = middle + Vec3(reach.x * way.x, reach.y * way.y) * part;
      points.push_back(camera.WorldToScreen(colliders[0]->object()->ToWorld(local)).xy());
      if (part == 0) break;
    }
  }
  return points;
}

// Whether this is the main screen itself. It passes touches on its background to the map.
bool IsGround(const Object& widget)
{
  const auto panel = widget.Get<UIBasePanel>();
  return panel && panel->isMainUI() && !OpenPanelManager::Instance()->HavingMask();
}

// The object that gets a touch at this point. Widgets come before the map.
Ref<Object> TopAt(const Camera& camera, Vec2 point)
{
  const Ref<Camera> widgets = Ui::camera();
  for (const Camera* seen : {static_cast<const Camera*>(widgets.get()), &camera}) {
    const auto hits = seen ? HitTest::At(*seen, point) : std::vector<Ref<Collider>>();
    if (!hits.empty() && !IsGround(*hits[0]->object())) return hits[0]->object();
  }
  return {};
}

bool IsBelow(const Object& object, const Object& other)
{
  for (const Object* at = &object; at; at = at->parent().get()) {
    if (at == &other) return true;
  }
  return false;
}

bool IsOnScreen(Vec2 point)
{
  return point.x >= 0 && point.y >= 0 && point.x < static_cast<float>(Screen::width) &&
         point.y < static_cast<float>(Screen::height);
}

}  // namespace

Finger::Spot Finger::Find(const Object& object)
{
  if (!object.activeInScene()) return {{}, "is hidden"};
  const auto camera = Camera::For(object);
  if (!camera) return {{}, "is shown by no camera"};
  std::string obstacle;
  const auto colliders = object.GetInChildren<Collider>(false);
  for (const Vec2 point : PointsOn(object, colliders, *camera)) {
    if (!IsOnScreen(point)) continue;
    const Ref<Object> top = TopAt(*camera, point);
    // An object without colliders stands for the bare ground, which needs none. For other objects a point
    // without a collider can't be touched, for example in the hidden part of a list.
    if (!top && !colliders.empty()) {
      if (obstacle.empty()) obstacle = "feels no touch";
      continue;
    }
    if (!top || IsBelow(*top, object) || IsBelow(object, *top)) return {point, ""};
    if (obstacle.empty()) obstacle = "lies under " + top->path();
  }
  return {{}, obstacle.empty() ? "lies outside of the screen" : obstacle};
}

// The finger is lifted in the next frame.
void Finger::Tap(Vec2 point)
{
  Input::Put(1, point);
  Input::Put(1, {});
}

bool Finger::Tap(const std::string& path)
{
  const Ref<Object> widget = Input::touches.empty() ? Scene::Find(path) : Ref<Object>();
  const auto point = widget ? Find(*widget).point : std::nullopt;
  if (!point || !Ui::TakesTap(*point)) return false;
  Tap(*point);
  return true;
}
