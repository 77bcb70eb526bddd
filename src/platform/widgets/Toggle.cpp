/*
 * Keeps an on/off value, shows the matching objects and reports changes. Clicks and the start
 * value go through `SetValue`, which applies the group's rules, and `Show` then updates the parts
 * before it calls `onChange`.
 */
#include "platform/widgets/Toggle.h"

#include "platform/base/Reflection.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"

REFLECT(Toggle, Component, group, startsOn, canBeNone, shownOn, shownOff, onChange, OnClick)

Ref<Toggle> Toggle::current;

// Show the right parts at once, but report the value later in `Start`, when other components listen.
void Toggle::Awake()
{
  if (!hasStarted_) ShowParts(startsOn);
}

void Toggle::Start()
{
  if (hasStarted_) return;
  hasStarted_ = true;
  if (startsOn) {
    SetValue(true);
  } else if (!isOnValue_) {
    Show(false);
  }
}

void Toggle::SetValue(bool value, bool notify)
{
  // A value set before `Start` wins, as `Awake` and `Start` then leave `startsOn` alone.
  hasStarted_ = true;
  if (value == isOnValue_) return Show(false);
  // The toggle that is on can't be switched off directly, only by switching on another.
  if (group != 0 && !value && !canBeNone) return;
  isOnValue_ = value;
  if (group != 0 && value) {
    const Object* window = Ui::WindowOf(*object());
    for (const auto& other : Scene::FindComponents<Toggle>()) {
      if (!other || other.get() == this || other->group != group || !other->isOnValue_) continue;
      if (Ui::WindowOf(*other->object()) != window) continue;
      // Set directly, since `SetValue` would refuse this without `canBeNone`.
      other->isOnValue_ = false;
      other->Show(notify);
    }
  }
  Show(notify);
}

void Toggle::OnClick()
{
  // The second half of a double tap doesn't take a choice back.
  if (enabled() && !(canBeNone && Ui::IsDoubleTap())) SetValue(!isOnValue_);
}

void Toggle::ShowParts(bool isOnValue)
{
  for (const auto& shown : shownOn) {
    if (shown) shown->SetActive(isOnValue);
  }
  for (const auto& shown : shownOff) {
    if (shown) shown->SetActive(!isOnValue);
  }
}

void Toggle::Show(bool notify)
{
  ShowParts(isOnValue_);
  if (!notify) return;
  // A handler may switch another toggle, so the previous `current` is put back afterwards.
  const Ref<Toggle> before = std::exchange(current, Ref<Toggle>(this));
  onChange();
  current = before;
}
