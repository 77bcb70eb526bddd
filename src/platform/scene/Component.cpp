/*
 * Leads a component through its life by flags: TurnOn wakes it once and switches it on, TurnOff
 * switches it off, and End does the last calls. SetEnabled uses the first two only while the
 * object is active in the scene. Routines and delayed calls are handed on to Routines.
 */
#include "platform/scene/Component.h"

#include "platform/base/Reflection.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Object.h"
#include "platform/scene/Routines.h"
#include "platform/scene/SceneState.h"
#include "platform/scene/Updates.h"

REFLECT(Component, void, (enabled, PROPERTY(enabled, SetEnabled)), object, Destroy)

std::string Component::path() const
{
  return object_ ? object_->path() : "";
}

Ref<Object> Component::object() const
{
  return Ref<Object>(object_);
}

void Component::SetEnabled(bool enabled)
{
  if (enabled == enabled_) return;
  // The flag is kept even on a hidden object, as TurnOn reads it later.
  enabled_ = enabled;
  if (!object_ || !object_->activeInScene()) return;
  if (enabled) {
    TurnOn();
  } else {
    TurnOff();
  }
}

void Component::Destroy()
{
  SceneState::Get().DestroyLater(this);
}

void Component::DestroyNow()
{
  if (!isAlive() || !object_) return;
  End();
  // End still uses the object to guard its calls, so detaching comes after it.
  object_->Detach(this);
}

void Component::StartRoutine(const Routine& routine)
{
  if (isAlive() && object_ && object_->activeInScene()) Routines::Start(this, routine);
}

void Component::StopRoutine(const Routine& routine)
{
  Routines::Stop(this, routine);
}

void Component::StopRoutines()
{
  Routines::StopAll(this, false);
}

void Component::CallLater(float seconds, Delegate<void()> call)
{
  Routines::Call(this, seconds, std::move(call));
}

void Component::CancelCalls(const Delegate<void()>& call)
{
  Routines::CancelCalls(this, call);
}

void Component::TurnOn()
{
  if (!isAwake_) {
    // Set before the call, so that a nested TurnOn can't wake it twice.
    isAwake_ = true;
    Guard(object_, [&] { Awake(); });
  }
  // Awake also runs on a disabled component, and it may have switched, hidden or destroyed this
  // one, so everything is tested after it.
  if (!enabled_ || isOn_ || !isAlive() || !object_->activeInScene()) return;
  isOn_ = true;
  if (!isStarted_) Updates::AwaitStart(this);
  Guard(object_, [&] { OnEnable(); });
}

void Component::TurnOff()
{
  if (!isOn_) return;
  isOn_ = false;
  Guard(object_, [&] { OnDisable(); });
}

void Component::End()
{
  TurnOff();
  // A component that never woke gets no OnDestroy, so the two calls stay paired.
  if (isAwake_) Guard(object_, [&] { OnDestroy(); });
  Routines::StopAll(this, true);
  Updates::Remove(this);
  EndLife();
}
