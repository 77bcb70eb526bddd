/*
 * Plays a widget's sound when an event matches the one `trigger` its component is set to. Clicks
 * enter through the static `Click`, which also serves widgets without the component. Hover and
 * press go through `PlayAt`, selection joins the hover path, and enabling or disabling plays at
 * once without asking `canPlay`.
 */
#include "engine/sounds/UIPlaySoundX.h"

#include <algorithm>

#include "platform/audio/UiSound.h"
#include "platform/audio/Voice.h"
#include "platform/widgets/ButtonColor.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Ui.h"

REFLECT(UIPlaySoundX, Component, SoundType, trigger, volume, pitch, isNew, OnHover, OnPress, OnSelect)

namespace {

// An `EventListener` counts only when something is attached to its `onClick`; another component
// counts when its type has a method named `OnClick`. Disabled components are passed over.
bool Reacts(const Object& widget)
{
  return std::ranges::any_of(widget.components(), [](const auto& component) {
    if (!component->enabled()) return false;
    const auto* events = dynamic_cast<const EventListener*>(component.get());
    return events ? !events->onClick.empty() : component->typeInfo().FindMethod("OnClick") != nullptr;
  });
}

}  // namespace

bool UIPlaySoundX::canPlay() const
{
  const auto button = object()->Get<ButtonColor>();
  return enabled() && (!button || button->isEnabled());
}

void UIPlaySoundX::Play()
{
  UiSound::Play(audioClip(), volume, pitch * SoundFX::Instance()->NextPitch(SoundType));
}

void UIPlaySoundX::OnEnable()
{
  if (trigger == Trigger::OnEnable) Play();
}

void UIPlaySoundX::OnDisable()
{
  if (trigger == Trigger::OnDisable) Play();
}

void UIPlaySoundX::Click(Object& widget, const Delegate<void()>& react)
{
  // Play first, as the reaction may disable the widget.
  if (const auto sound = widget.Get<UIPlaySoundX>()) {
    sound->OnClick();
    return react();
  }
  // Must be asked before `react`, which may change the widget's components.
  const bool reacts = Reacts(widget);
  const int before = Voice::count;
  react();
  // The default sound fills in only for a silent reaction: if `Voice::count` was 7 before and is 8
  // now, the default is left out.
  if (reacts && Voice::count == before) SoundFX::Instance()->PlayFx(Sound::Sound_Button_ClickDefault);
}

void UIPlaySoundX::OnClick()
{
  if (canPlay() && trigger == Trigger::OnClick && (isNew || !UiSound::isPlaying())) Play();
}

void UIPlaySoundX::OnHover(bool isOver)
{
  PlayAt(isOver, Trigger::OnMouseOver, Trigger::OnMouseOut);
}

void UIPlaySoundX::OnPress(bool isPressed)
{
  PlayAt(isPressed, Trigger::OnPress, Trigger::OnRelease);
}

void UIPlaySoundX::OnSelect(bool isSelected)
{
  // A deselection passes even without controller input, so a hover that began by selection can
  // still end.
  if (canPlay() && (!isSelected || Ui::controllerInput)) OnHover(isSelected);
}

// A widget can report the same state twice, so play only when it has changed.
void UIPlaySoundX::PlayAt(bool isBegin, Trigger atBegin, Trigger atEnd)
{
  // With `OnMouseOver`, the reports true, true, false, true play at the first and the fourth. The
  // new state is stored even when `canPlay` then forbids the sound.
  if (trigger == atBegin && std::exchange(mIsOver, isBegin) == isBegin) return;
  if (canPlay() && trigger == (isBegin ? atBegin : atEnd)) Play();
}
