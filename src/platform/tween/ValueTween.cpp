/*
 * Animates position, scale, rotation or alpha, all carried in a Vec4. Begin reuses the object's
 * tween of the same kind, so a new call takes over from a running one instead of competing with
 * it. Each step mixes `from` and `to` and passes the result to Write. Read and Write are static
 * and work without a tween, as ClipPlayer does.
 */
#include "platform/tween/ValueTween.h"

#include "platform/base/Reflection.h"
#include "platform/drawing/Renderer.h"
#include "platform/widgets/Panel.h"

REFLECT(ValueTween, Tween, kind, from, to)

Ref<ValueTween> ValueTween::Begin(Object& object, Kind kind, float duration, Vec4 to)
{
  auto tween = Find(object, kind);
  if (!tween) {
    tween = object.Add<ValueTween>();
    tween->kind = kind;
  }
  // Rewind leaves `easing` and `curve` alone, so a reused tween keeps them. The kind must be set
  // before the start value is read, and `to` before RunOrJump, which writes it at once if the
  // duration is 0.
  tween->Rewind(duration);
  tween->SetStartToCurrentValue();
  tween->to = to;
  tween->RunOrJump();
  return tween;
}

Ref<ValueTween> ValueTween::Find(const Object& object, Kind kind)
{
  for (const auto& tween : object.GetAll<ValueTween>()) {
    if (tween->kind == kind) return tween;
  }
  return {};
}

Vec4 ValueTween::Read(const Object& object, Kind kind)
{
  const auto four = [](const Vec3& value) { return Vec4{value.x, value.y, value.z, 0}; };
  switch (kind) {
    case Kind::Position:
      return four(object.localPosition);
    case Kind::Scale:
      return four(object.localScale);
    case Kind::Rotation:
      return four(object.localRotation);
    case Kind::Alpha:
      break;
  }
  // Read and Write both prefer the panel to the renderer, so a fade starts from the value it will
  // change. With neither, alpha reads as 1 and writing does nothing.
  if (const auto panel = object.Get<Panel>()) return {panel->alpha, 0, 0, 0};
  const auto renderer = object.Get<Renderer>();
  return {renderer ? renderer->color.a : 1, 0, 0, 0};
}

void ValueTween::Write(Object& object, Kind kind, Vec4 value)
{
  const Vec3 three{value.x, value.y, value.z};
  switch (kind) {
    case Kind::Position:
      object.localPosition = three;
      return;
    case Kind::Scale:
      object.localScale = three;
      return;
    case Kind::Rotation:
      object.localRotation = three;
      return;
    case Kind::Alpha:
      break;
  }
  if (const auto panel = object.Get<Panel>()) {
    panel->alpha = value.x;
  } else if (const auto renderer = object.Get<Renderer>()) {
    renderer->color.a = value.x;
  }
}

void ValueTween::OnUpdate(float factor, bool finished)
{
  // The factor isn't limited to 0 to 1, as a curve may go further on purpose.
  const auto between = [factor](float a, float b) { return a + (b - a) * factor; };
  // From 2 to 6, a factor of 1.25 gives 7.
  Write(*object(), kind,
        {between(from.x, to.x), between(from.y, to.y), between(from.z, to.z), between(from.w, to.w)});
}
