/*
 * Draws a rectangle around cells with four stretched sprites, one for each edge, under a single
 * shared object. `CheckInstanceCall` makes that object when it is first needed, and `Locate` then
 * places, sizes and whitens it. Hiding only scales it to nothing, so the next `Locate` shows it
 * again. A change of colour runs in `Update` until its time is over or `Locate` stops it.
 */
#include "map/ground/ScaledPad.h"

#include <cmath>
#include <numbers>

#include "core/grid/MapMath.h"
#include "core/news/SessionParts.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Scene.h"
#include "render/TPSpritesManager.h"

REFLECT(ScaledPad, Component)

Ref<ScaledPad> ScaledPad::I;

namespace {

// Take the outline off its bed before the beds are destroyed. Otherwise it would be destroyed too.
REGISTER SessionParts::Step(SessionStep::KeepOutlinePad, [](const GameInitAck*) {
  if (!ScaledPad::I) return;
  ScaledPad::I->UnParent();
  ScaledPad::I->Hide();
});

// Local z of the edges. On a thing it counts from that thing's own depth, so a tiny step is enough
// there.
constexpr float overGround = -4, overThing = -0.001f;
constexpr float perUnit = 100;  // pixels of a picture in one unit of the map
constexpr float thickness = 12;

}  // namespace

void ScaledPad::CheckInstanceCall(const Delegate<void()>& callback)
{
  if (!I) {
    const Ref<Object> pad = Object::New("ScaledPad");
    pad->SetLayer("tk2D");
    Scene::Keep(pad);
    pad->Add<ScaledPad>();
  }
  // `I` is set in `Awake` and not here, so `Awake` must have run before the callback uses it.
  callback();
}

void ScaledPad::Awake()
{
  I = this;
  for (auto& edge : edges_) {
    edge = Object::New("edge", object())->Add<MapSprite>();
    edge->image = TPSpritesManager::Instance()->GetSprite("pad");
  }
  Locate(Grid::Zero(), Grid::Zero());
}

void ScaledPad::Locate(const Grid& start, const Grid& end, const Ref<Object>& parent)
{
  object()->SetParent(parent);
  object()->localPosition = parent ? Vec3() : Vec3(start.Position());
  object()->localScale = {1, 1, 1};
  // Both end cells count: from 3 to 5 there are 3 cells, and a single cell gives 1.
  const auto cells = [](int from, int to) { return static_cast<float>(std::abs(to - from) + 1); };
  const Vec2 x = MapMath::XVector * cells(start.X(), end.X()),
             y = MapMath::YVector * cells(start.Y(), end.Y());
  // The corners go round the rectangle. Each edge runs from its own corner to the next, and the
  // modulo leads the last one back to the first.
  const Vec2 corners[] = {{}, x, x + y, y};
  for (size_t i = 0; i < edges_.size(); i++) {
    const Vec2 from = corners[i], way = corners[(i + 1) % edges_.size()] - from;
    Object& edge = *edges_[i]->object();
    edge.localPosition = {from.x, from.y, parent ? overThing : overGround};
    edge.localRotation = {0, 0, std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>};
    // An edge 2 units long gets 2 * 100 + 2 = 202 pixels, slightly more than the way between its
    // corners.
    edges_[i]->dimensions = {way.length() * perUnit + 2, thickness};
  }
  duration = -1;  // stops an older change of colour
  SetSpriteColor({1, 1, 1, 1});
}

void ScaledPad::LeaveThing(const Object& thing)
{
  // The outline may have moved on to another thing or to the ground. Then it must stay visible.
  if (object()->parent().get() != &thing) return;
  UnParent();
  Hide();
}

void ScaledPad::SetSpriteColor(const Color& color)
{
  for (const auto& edge : edges_) edge->color = color;
}

void ScaledPad::TweenColor(float seconds, const Color& begin, const Color& end,
                           const Delegate<void()>& callback)
{
  duration = seconds;
  currentTime = 0;
  from = begin;
  to = end;
  tweenFinished = callback;
  SetSpriteColor(from);
}

void ScaledPad::Update()
{
  if (duration <= 0) return;
  currentTime += Clock::delta;
  SetSpriteColor(Color::Lerp(from, to, currentTime / duration));
  if (currentTime < duration) return;
  // This comes before the callback. If it came after, it would stop a change of colour that the
  // callback has just started.
  duration = -1;
  std::exchange(tweenFinished, {})();  // this may start the next change of colour
}
