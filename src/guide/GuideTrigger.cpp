/*
 * Turns touches and drag messages into one call that ends a guide step. `Put` places a trigger
 * with all events off, `Enable` switches on the wanted ones, and a handler whose flag is set goes
 * through `FireFor`, which calls the target and then has the step's triggers destroyed.
 */
#include "guide/GuideTrigger.h"

#include "guide/BeginnerGuidance.h"
#include "platform/base/Reflection.h"

REFLECT(GuideTrigger, Component, OPTIONAL(Target), MethodName, Parameters, EnableClick, EnableStart,
        EnableEnd, EnableClickThing, EnableWaitThing, EnableBackTrack, EnableOnSelect, EnableOnDeselect,
        EnableDownThing, EnableUpThing, EnablePositionChangedThing, OnClick, OnSelect, OnClickThing,
        OnWaitThing, OnDownThing, OnUpThing, OnPositionChangedThing, OnStart, OnEnd, BackTrack)

Ref<GuideTrigger> GuideTrigger::Put(Object& object, const Ref<Component>& target, const std::string& method,
                                    const std::vector<int>& parameters)
{
  const auto made = object.Add<GuideTrigger>();
  made->Target = target;
  made->MethodName = method;
  made->Parameters = parameters;
  return made;
}

void GuideTrigger::Enable(const std::string& event, bool isSelected)
{
  const std::pair<const char*, bool*> flags[] = {
      {"OnClick", &EnableClick},
      {"OnStart", &EnableStart},
      {"OnEnd", &EnableEnd},
      {"BackTrack", &EnableBackTrack},
      {"OnSelect", isSelected ? &EnableOnSelect : &EnableOnDeselect},
      {"OnDeselect", &EnableOnDeselect},
      {"OnClickThing", &EnableClickThing},
      {"OnWaitThing", &EnableWaitThing},
      {"OnDownThing", &EnableDownThing},
      {"OnUpThing", &EnableUpThing},
      {"OnPositionChangedThing", &EnablePositionChangedThing}};
  for (const auto& [name, flag] : flags) {
    if (event == name) *flag = true;
  }
  // Going back needs another method than the one given to `Put`, so this replaces it for the whole
  // trigger.
  if (EnableBackTrack) MethodName = "GoBackTrack";
}

void GuideTrigger::FireFor(bool isEnabled, const Ref<GuideTrigger>& source)
{
  if (!isEnabled) return;
  // The call below may end the step and destroy this trigger. `DestroyTrigger` then gets an empty
  // reference or finds no entry, and does nothing.
  const Ref<GuideTrigger> fired = source;
  const Value position = Parameters.empty() ? Value() : Value(Parameters);
  if (Target && fired) Target->object()->Send(MethodName, position);
  BeginnerGuidance::Instance()->DestroyTrigger(fired);
}
