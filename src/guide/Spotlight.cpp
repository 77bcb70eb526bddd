#include "guide/Spotlight.h"

#include <algorithm>

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Object.h"

REFLECT(Spotlight, Component, Dark)

namespace {

// Draws a thing above the dark layer, which covers the town.
void Lift(const Object& thing, const char* sortingLayer)
{
  for (const auto& picture : thing.GetInChildren<Renderer>()) picture->sortingLayer = sortingLayer;
}

}  // namespace

void Spotlight::Light(const Ref<Object>& thing)
{
  if (thing && std::ranges::find(lit_, thing) == lit_.end()) lit_.push_back(thing);
}

void Spotlight::Clear()
{
  for (const auto& thing : std::exchange(lit_, {})) {
    if (thing) Lift(*thing, "Default");
  }
  Dark->object()->SetActive(false);
}

Bounds Spotlight::bounds() const
{
  Bounds all;
  for (const auto& thing : lit_) {
    for (const auto& picture : thing ? thing->GetInChildren<Renderer>(false) : std::vector<Ref<Renderer>>()) {
      all.Add(picture->bounds());
    }
  }
  return all;
}

// Do this each frame, as growing things get new pictures and some things are dragged.
void Spotlight::LateUpdate()
{
  constexpr float darkest = 0.5f, seconds = 0.3f;
  std::erase(lit_, Ref<Object>());
  for (const auto& thing : lit_) Lift(*thing, isPaused ? "Default" : "Lit");
  const Ref<Camera> camera = Camera::For(*object());
  if (!isOn() || isPaused || !camera) return Dark->object()->SetActive(false);
  const Rect view = camera->view();
  const Bounds lit = bounds();
  const Vec3 size = lit.size();
  // The player has moved the map away. A dark screen with nothing lit would only be confusing.
  if (!view.Overlaps({lit.min.x, lit.min.y, size.x, size.y})) return Dark->object()->SetActive(false);
  if (!Dark->object()->activeSelf()) Dark->color.a = 0;
  Dark->color.a = std::min(darkest, Dark->color.a + Clock::delta * darkest / seconds);
  Dark->object()->SetPosition({view.x + view.width / 2, view.y + view.height / 2, 0});
  Dark->dimensions = Vec2(view.width, view.height) * 110;
  Dark->object()->SetActive(true);
}
