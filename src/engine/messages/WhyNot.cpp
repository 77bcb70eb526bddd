/*
 * Keeps a reason on a widget and, on a tap, plays a sound, shakes the widget and passes the reason
 * to Tell.
 */
#include "engine/messages/WhyNot.h"

#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "platform/audio/UiSound.h"
#include "platform/base/Reflection.h"
#include "platform/tween/ValueTween.h"

REFLECT(WhyNot, Component, reason)

void WhyNot::Set(const Ref<Object>& thing, const std::string& reason)
{
  if (!thing) return;
  auto answer = thing->Get<WhyNot>();
  // An empty reason adds no component, but it does clear a reason set earlier.
  if (!answer && reason.empty()) return;
  if (!answer) answer = thing->Add<WhyNot>();
  answer->reason = reason;
}

std::string WhyNot::Of(const Object& thing)
{
  const auto answer = thing.GetInParents<WhyNot>();
  return answer ? answer->reason : "";
}

void WhyNot::Answer(Object* thing)
{
  constexpr float volume = 0.8f, dull = 0.7f;
  UiSound::Play(SoundFX::Instance()->GetClip(Sound::Sound_Building_ClickDefault), volume, dull);
  Shake(*thing);
  Tell::Message(Of(*thing));
}

void WhyNot::Shake(Object& thing)
{
  using enum ValueTween::Kind;
  constexpr float seconds = 0.35f, degrees = 4;
  const auto before = ValueTween::Find(thing, Rotation);
  // A tap during a shake starts from the angle before it; otherwise the widget would end up
  // tilted.
  const Vec4 rest = before && before->isOn() ? before->from : ValueTween::Read(thing, Rotation);
  const auto shake = ValueTween::Begin(thing, Rotation, seconds, {rest.x, rest.y, rest.z + degrees, 0});
  shake->from = rest;
  // The curve scales the 4 degrees: to 4, then -3.2, then 1.6, and back to 0.
  shake->curve.Read("0 0; 0.2 1; 0.5 -0.8; 0.75 0.4; 1 0");
}
