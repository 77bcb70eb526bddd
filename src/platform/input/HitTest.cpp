#include "platform/input/HitTest.h"

#include <algorithm>

#include "platform/drawing/Renderer.h"
#include "platform/scene/Camera.h"

namespace {

const Renderer* LowestBelow(const Object& object)
{
  const Renderer* lowest = nullptr;
  for (const Object* child : object.children()) {
    for (const auto& component : child->components()) {
      const Renderer* renderer = component->AsRenderer();
      if (renderer && (!lowest || renderer->depth < lowest->depth)) lowest = renderer;
    }
    const Renderer* below = LowestBelow(*child);
    if (below && (!lowest || below->depth < lowest->depth)) lowest = below;
  }
  return lowest;
}

}  // namespace

std::vector<Ref<Collider>> HitTest::At(const Camera& camera, Vec2 screenPoint)
{
  HitTest test(camera, screenPoint);
  test.Run();
  std::stable_sort(hits_.begin(), hits_.end(), [](const Hit& a, const Hit& b) { return b.order < a.order; });
  std::vector<Ref<Collider>> colliders;
  for (const Hit& hit : hits_) colliders.emplace_back(hit.collider);
  return colliders;
}

Ref<Collider> HitTest::Top(const Camera& camera, Vec2 screenPoint, bool (*counts)(const Collider&))
{
  HitTest test(camera, screenPoint);
  test.Run();
  return TopHit(counts);
}

Ref<Object> HitTest::GrayAt(const Camera& camera, Vec2 screenPoint)
{
  HitTest test(camera, screenPoint, true);
  test.Run();
  const Ref<Collider> top = TopHit(nullptr);
  return top && !top->isOn() ? top->object() : Ref<Object>();
}

Ref<Collider> HitTest::TopHit(bool (*counts)(const Collider&))
{
  const Hit* top = nullptr;
  for (const Hit& hit : hits_) {
    if ((!top || top->order < hit.order) && (!counts || counts(*hit.collider))) top = &hit;
  }
  return top ? top->collider : nullptr;
}

HitTest::HitTest(const Camera& camera, Vec2 screenPoint, bool withGray)
    : SceneWalk(camera), world_(camera.ScreenToWorld(Vec3(screenPoint)).xy()), withGray_(withGray)
{
  hits_.clear();
}

void HitTest::Visit(Object& object, const Spot& spot)
{
  Collider* collider = nullptr;
  const Renderer* picture = nullptr;
  for (const auto& component : object.components()) {
    if (const Renderer* renderer = component->AsRenderer()) {
      if (!renderer->enabled()) return;
      if (!picture) picture = renderer;
    } else if (!collider && (withGray_ || component->isOn())) {
      collider = dynamic_cast<Collider*>(component.get());
    }
  }
  if (!collider || !collider->ContainsLocal(spot.placement.Inverse() * world_)) return;
  if (spot.clip >= 0 && !clips()[static_cast<size_t>(spot.clip)].Contains(world_)) return;
  if (!picture) picture = LowestBelow(object);
  if (!collider->isOn() && (!picture || !IsMarkedGray(*picture))) return;
  hits_.push_back(
      {spot.OrderOf(picture ? picture->sortingLayer : "Default", picture ? picture->depth : 0), collider});
}
