/*
 * Passes the component's enable, disable and frame calls on to callbacks that others set.
 */
#include "core/news/MonoActionListener.h"

#include "platform/base/Reflection.h"
#include "platform/input/Input.h"

REFLECT(MonoActionListener, Component)

Ref<MonoActionListener> MonoActionListener::AddOrGetMonoActionListener(const Ref<Object>& target)
{
  if (!target) return {};
  // Callers that ask for the same object share one component, so assigning a callback replaces
  // what another caller has set.
  const auto listener = target->Get<MonoActionListener>();
  return listener ? listener : target->Add<MonoActionListener>();
}

void MonoActionListener::OnEnable()
{
  onEnableCallback();
}

void MonoActionListener::OnDisable()
{
  onDisableCallback();
}

void MonoActionListener::Update()
{
  if (Input::Released()) OnClick();
}
