/*
 * Collects the colliders under a point of the screen and ranks them by what is drawn in front.
 * `At`, `Top` and `GrayAt` each create a test, whose walk over the scene calls `Visit`, and then
 * read the hits. The hits are in one static list that the constructor clears, so they must be read
 * before the next test begins.
 */
#include "platform/input/HitTest.h"

#include <algorithm>

#include "platform/drawing/Renderer.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/Camera.h"

namespace {

// Searches all levels below the object, but not the object itself. At equal depth the first one
// found stays, and without any picture the result is null.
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

// Whether the pixel of a picture at this point is visible. The quad may be rotated, but its opposite sides
// are parallel.
bool IsOpaque(const Vertex* corners, const Texture& texture, Vec2 point)
{
  const Vec2 origin(corners[0].x, corners[0].y), from = point - origin;
  const Vec2 up = Vec2(corners[1].x, corners[1].y) - origin,
             right = Vec2(corners[3].x, corners[3].y) - origin;
  const float area = right.x * up.y - right.y * up.x;
  if (area == 0) return false;
  // Solves `from` = `wayRight` * `right` + `wayUp` * `up`. With `right` (10, 0), `up` (0, 4) and
  // `from` (5, 1), the area is 40 and the ways are 0.5 and 0.25.
  const float wayRight = (from.x * up.y - from.y * up.x) / area,
              wayUp = (right.x * from.y - right.y * from.x) / area;
  if (wayRight < 0 || wayRight >= 1 || wayUp < 0 || wayUp >= 1) return false;
  const Vertex seen = Between(corners, wayRight, wayUp);
  const auto pixel = [](float share, int size) {
    return static_cast<size_t>(std::clamp(static_cast<int>(share * static_cast<float>(size)), 0, size - 1));
  };
  const size_t index =
      pixel(seen.v, texture.height) * static_cast<size_t>(texture.width) + pixel(seen.u, texture.width);
  // The alpha of the pixel and that of the quad are multiplied, so a faded picture can let touches
  // through. A pixel of 200 passes with 255 (51000), but not with 128 (25600).
  constexpr int half = 128 * 255;
  return texture.pixels()[index * 4 + 3] * seen.a >= half;
}

bool ShowsAt(Renderer& renderer, Vec2 point)
{
  const Bounds bounds = renderer.localBounds();
  const Rect box{bounds.min.x, bounds.min.y, bounds.size().x, bounds.size().y};
  if (bounds.empty() || !box.Contains(point)) return false;
  // Kept between calls to use its memory again.
  static Quads quads;
  quads.clear();
  renderer.OnFill(quads);
  const TexturePtr own = renderer.shownTexture();
  const Texture* texture = own.get();
  auto change = quads.changes.begin();
  for (size_t i = 0; i < quads.vertices.size(); i += 4) {
    // An entry of `changes` holds from which vertex on its texture counts. Until the first one,
    // the renderer's own texture is used.
    for (; change != quads.changes.end() && change->first <= i; ++change) texture = change->texture;
    if (texture && IsOpaque(&quads.vertices[i], *texture, point)) return true;
  }
  return false;
}

// Parts with their own collider don't count.
bool ShowsAt(const Object& object, Vec2 world)
{
  for (const auto& component : object.components()) {
    Renderer* const renderer = component->AsRenderer();
    if (renderer && renderer->isOn() && ShowsAt(*renderer, object.worldPlacement().Inverse() * world))
      return true;
  }
  return std::any_of(object.children().begin(), object.children().end(), [&](const Object* child) {
    return child->activeSelf() && !child->Get<Collider>() && ShowsAt(*child, world);
  });
}

}  // namespace

std::vector<Ref<Collider>> HitTest::At(const Camera& camera, Vec2 screenPoint)
{
  HitTest test(camera, screenPoint);
  test.Run();
  // The greatest hit is in front, so the comparison is turned round. Equal hits stay in the order
  // of the walk, which matches `TopHit`, where a later equal hit doesn't replace the first.
  std::stable_sort(hits_.begin(), hits_.end(), [](const Hit& a, const Hit& b) { return b < a; });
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
  // If an enabled collider is in front of the gray one, the result is empty.
  return top && !top->isOn() ? top->object() : Ref<Object>();
}

Ref<Collider> HitTest::TopHit(bool (*counts)(const Collider&))
{
  const Hit* top = nullptr;
  for (const Hit& hit : hits_) {
    if ((!top || *top < hit) && (!counts || counts(*hit.collider))) top = &hit;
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
      // One disabled renderer takes the whole object out of the test, even if its collider is on.
      if (!renderer->enabled()) return;
      if (!picture) picture = renderer;
    } else if (!collider && (withGray_ || component->isOn())) {
      collider = dynamic_cast<Collider*>(component.get());
    }
  }
  if (!collider) return;
  const bool isInside = collider->ContainsLocal(spot.placement.Inverse() * world_);
  // An `asSeen` object can also be hit where its pictures reach beyond its area. Inside the area
  // but on an invisible pixel it still becomes a hit, with `isSeen` false, which ranks it behind
  // all seen ones.
  const bool isSeen = collider->asSeen ? ShowsAt(object, world_) : isInside;
  if (!isInside && !isSeen) return;
  if (spot.clip >= 0 && !clips()[static_cast<size_t>(spot.clip)].Contains(world_)) return;
  if (!picture) picture = LowestBelow(object);
  // Disabled colliders get this far only for `GrayAt`, and count only if their picture is marked
  // gray.
  if (!collider->isOn() && (!picture || !IsMarkedGray(*picture))) return;
  hits_.push_back({isSeen,
                   spot.OrderOf(picture ? picture->sortingLayer : "Default", picture ? picture->depth : 0),
                   collider});
}
