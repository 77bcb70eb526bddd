// Finds out when a step of the beginner's guide is done: by triggers on widgets and things, and by events.

#include <algorithm>

#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "core/time/Defer.h"
#include "core/time/TownStay.h"
#include "guide/BeginnerGuidance.h"
#include "guide/GuideEventData.h"
#include "guide/GuideTrigger.h"
#include "guide/InstructorGuidance.h"
#include "items/goods/ID.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ThingCtrller.h"
#include "orders/letters/TrackProxy.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "ui/drag/UIDragDropItem.h"
#include "ui/drag/UIDragDropRoot.h"
#include "ui/motion/IceNGUIAlphaAnimator.h"
#include "ui/motion/IceScalingAnimator.h"

namespace {

// A bed is empty when no flower stands on its start cell. Things of another type or subtype are
// ruled out first, so the flower lookup runs just for matching beds. `MapCtrller::I` must exist;
// the callers check it.
bool IsEmptyBed(const ThingOnMap& thing, int subtype)
{
  const bool isBed = thing.Type == ThingType::Field && thing.Subtype == subtype;
  return isBed && !MapCtrller::I->GetFlowerByGrid(thing.Start);
}

// Empty pieces are dropped, so "OnClick||OnEnd|" gives two entries, and an empty text gives none.
std::vector<std::string> Entries(const std::string& endBehaviour)
{
  auto entries = Text::Split(endBehaviour, "|");
  std::erase(entries, "");
  return entries;
}

void Highlight(const Ref<IceAnimator>& animator, const Ref<Object>& target)
{
  if (!animator) return;
  animator->target = target;
  animator->Play();
}

}  // namespace

// Triggers

void BeginnerGuidance::attachEventDelegate(const Ref<Object>& uiRoot, const Row& guide)
{
  // Either can be absent, for example when the window isn't open; then the step gets no triggers
  // from this call.
  if (!uiRoot || !guide) return;
  const Ref<Object> display =
      guide->endTargetDisplay.empty() ? Ref<Object>() : uiRoot->Find(guide->endTargetDisplay);
  if (display) {
    ResetAnimators();
    if (guide->animatedType == "Scale") Highlight(ScalingAnimator, display);
    if (guide->animatedType == "Alpha") Highlight(AlphaAnimator, display);
    ShowGTip(guide, display);
  }
  // The displayed widget stands in just when the row names no end targets. Paths that aren't found
  // are dropped, so a row whose named paths are all absent gets no trigger, even if the display
  // was found.
  std::vector<Ref<Object>> targets;
  for (const std::string& path : guide->endTargets) targets.push_back(uiRoot->Find(path));
  if (guide->endTargets.empty()) targets.push_back(display);
  std::erase(targets, Ref<Object>());
  for (const std::string& entry : Entries(guide->endBehaviour)) {
    // Entries with "$" or "!" come through `Messenger` and are handled in `OnMsgEvent`, so they
    // need no trigger on a widget.
    if (IsMsgEventName(entry)) continue;
    // "OnSelect#true" calls `Enable("OnSelect", true)`, while a plain "OnClick" counts as "false"
    // and is enabled under its whole text. With another value, as in "OnSelect#yes", the trigger
    // is still placed and recorded, but nothing is switched on.
    const auto parts = Text::Split(entry, "#");
    const bool hasFlag = parts.size() == 2;
    const std::string_view value = hasFlag ? Text::Trim(parts[1]) : "false";
    const bool flag = Text::EqualsIgnoringCase(value, "true");
    const bool isKnown = flag || Text::EqualsIgnoringCase(value, "false");
    for (const Ref<Object>& target : targets) {
      // Each pair of entry and target gets its own trigger: two entries on three targets make six.
      // All carry the same group and step, and the first to fire takes the others with it through
      // `DestroyTrigger`.
      const auto trigger = GuideTrigger::Put(*target, this, "TellAndTry", {guide->guideGroup, guide->step});
      if (isKnown) trigger->Enable(hasFlag ? parts[0] : entry, flag);
      // A copy made by dragging gets the same trigger.
      if (const auto drag = target->Get<UIDragDropItem>()) drag->GuideTrigger = trigger;
      RecordTrigger(trigger, guide);
    }
  }
}

void BeginnerGuidance::attachEventDelegate(const Row& guide, const Ref<Object>& thing,
                                           const std::string& eventName, const std::string& methodName)
{
  const auto trigger = GuideTrigger::Put(*thing, this, methodName);
  if (eventName != "OnClickThing") trigger->Enable(eventName, eventName == "OnSelect");
  RecordTrigger(trigger, guide);
}

// A thing that already has a trigger is left alone, so repeated calls for the same thing, as when
// June's arrow is placed again, don't stack triggers on it. `target` receives the call, which lets
// June handle the end of her own steps.
void BeginnerGuidance::attachTo(const Row& guide, const Ref<Object>& thing, const Ref<Component>& target,
                                const std::string& methodName)
{
  if (!thing || thing->Get<GuideTrigger>()) return;
  const auto trigger = GuideTrigger::Put(*thing, target, methodName, {guide->guideGroup, guide->step});
  trigger->Enable(guide->relayOnBuildingBehaviour);
  RecordTrigger(trigger, guide);
}

// Without a truck there is no trigger, but the instructor part is still loaded, with an empty
// reference. Each behaviour other than "OnClickThing" is treated as waiting for the truck.
void BeginnerGuidance::attachEventOntoCar(const Row& guide, const Delegate<void()>& additional)
{
  const Ref<Object> truck = TrackProxy::Instance()->GetTruck();
  if (truck) {
    const auto trigger = GuideTrigger::Put(*truck, this, "TellAndTry", {guide->guideGroup, guide->step});
    trigger->Enable(guide->relayOnBuildingBehaviour == "OnClickThing" ? "OnClickThing" : "OnWaitThing");
    RecordTrigger(trigger, guide);
  }
  loadInstructorRelated(guide, truck, additional);
}

// Triggers are grouped by the row's `indexId`, so those put at different times for one step share
// an entry. `DestroyTrigger` and `CleanTriggers` rely on this, as they reach only what was
// recorded here.
void BeginnerGuidance::RecordTrigger(const Ref<GuideTrigger>& trigger, const Row& guide)
{
  if (!trigger || !guide) return;
  const auto known =
      std::find_if(ambushTriggers.begin(), ambushTriggers.end(),
                   [&](const StepTriggers& step) { return step.guide->indexId == guide->indexId; });
  if (known == ambushTriggers.end()) {
    ambushTriggers.push_back({guide, {trigger}});
  } else {
    known->triggers.push_back(trigger);
  }
}

// One fired trigger ends its whole step: the entry that contains it is removed with its siblings.
// A trigger that isn't recorded, for example because its step was cleaned already, changes
// nothing.
void BeginnerGuidance::DestroyTrigger(const Ref<GuideTrigger>& trigger)
{
  if (!trigger) return;
  // The triggers are collected first and destroyed after the entries have left `ambushTriggers`,
  // so the list isn't being changed while they go.
  std::vector<Ref<GuideTrigger>> gone;
  std::erase_if(ambushTriggers, [&](const StepTriggers& step) {
    const auto& all = step.triggers;
    if (std::find(all.begin(), all.end(), trigger) == all.end()) return false;
    gone.insert(gone.end(), all.begin(), all.end());
    return true;
  });
  for (const auto& each : gone) {
    if (each) each->DestroyNow();
  }
}

// Removes the triggers of the steps before `before`, or all of them when it is null. Group counts
// before step: with group 3, step 2, the triggers of 2/9 and 3/1 go, and those of 3/2 and 4/1
// stay.
void BeginnerGuidance::CleanTriggers(const Row& before)
{
  const auto position = [](const Row& row) { return std::pair(row->guideGroup, row->step); };
  for (StepTriggers& step : ambushTriggers) {
    if (before && position(step.guide) >= position(before)) continue;
    for (const auto& trigger : std::exchange(step.triggers, {})) {
      if (trigger) trigger->DestroyNow();
    }
  }
  std::erase_if(ambushTriggers, [](const StepTriggers& step) { return step.triggers.empty(); });
}

// Goes back a step when a widget was hidden without its drag going on. It acts only if the
// widget's trigger has `EnableBackTrack`, and the message carries that trigger so that
// `GuideTrigger::FireFor` can end the right step.
void BeginnerGuidance::HelpToDoBackTrack(const Ref<Object>& item, bool (*isDragged)(const Object& drags))
{
  const Ref<GuideTrigger> trigger = item ? item->Get<GuideTrigger>() : Ref<GuideTrigger>();
  if (!trigger || !trigger->EnableBackTrack) return;
  // Wait a frame, as the item is just being hidden and the player may be leaving the town. After a double tap
  // on a bed it is shown again at once.
  Defer::Frames(1, {TownStay::Now(), [trigger, isDragged] {
                      // By now the step may have ended and destroyed the trigger, or the widget
                      // may be visible again; neither is a reason to go back.
                      if (!trigger || trigger->object()->activeInScene()) return;
                      if (!UIDragDropRoot::root || isDragged(*UIDragDropRoot::root)) return;
                      trigger->object()->Send(GuideTrigger::backTrack, trigger);
                    }});
}

// Events

void BeginnerGuidance::TriggerUIEvent(const std::string& uiName, GuideUIEventType eventType, const Args& args)
{
  // For "PlantMenu" and a type named "Close" this sends "UI.PlantMenu.Close", the text that a
  // table entry has after its sign.
  Messenger::Broadcast("UI." + uiName + "." + EnumName(eventType), args);
}

bool BeginnerGuidance::IsMsgEventName(const std::string& eventName) const
{
  return GuideEventData::IsMsgEventName(eventName);
}

// The whole entry is the key, not just its event name. So "$Thing.Create#1" and "$Thing.Create#2"
// are bound separately, and `CleanMsgEvent` removes one listener for each recorded entry.
void BeginnerGuidance::BindMsgEvent(const std::string& eventFullName)
{
  const bool isBound =
      std::find(dicBindEvent.begin(), dicBindEvent.end(), eventFullName) != dicBindEvent.end();
  if (isBound || !IsMsgEventName(eventFullName)) return;
  Messenger::AddListener(GuideEventData::Parse(eventFullName).eventName,
                         {this, &BeginnerGuidance::OnMsgEvent});
  dicBindEvent.push_back(eventFullName);
}

void BeginnerGuidance::CleanMsgEvent()
{
  for (const std::string& entry : std::exchange(dicBindEvent, {}))
    Messenger::RemoveListener(GuideEventData::Parse(entry).eventName, {this, &BeginnerGuidance::OnMsgEvent});
}

void BeginnerGuidance::OnMsgEvent(const std::string& eventType, const Args& args)
{
  if (!currentGuide) return;
  // Entries are tried in table order and the first match decides the direction. The loop walks a
  // copy of the entries, so a check method may change the current step meanwhile.
  for (const std::string& entry : Entries(currentGuide->endBehaviour)) {
    bool isNext = false;
    if (Matches(entry, eventType, args, isNext)) return isNext ? NextStep() : PrevStep();
  }
}

// Compares name, then arguments, and calls the check method last, because that method can act by
// itself, as `Goto` does. `isNext` is set even when the result is false, so it means something
// only after true.
bool BeginnerGuidance::Matches(const std::string& entry, const std::string& eventType, const Args& args,
                               bool& isNext)
{
  if (!IsMsgEventName(entry)) return false;
  const auto data = std::make_shared<GuideEventData>(GuideEventData::Parse(entry));
  isNext = data->isNext;
  const auto isEqual = [](const std::string& wanted, const Value& sent) {
    return !sent.isNone() && sent.ToText() == wanted;
  };
  const auto& wanted = data->parameters;
  if (data->eventName != eventType) return false;
  // Wanted values must agree in number and order: "#21010001" matches one argument with that text,
  // but not two arguments. An argument without a value equals nothing.
  if (!wanted.empty() && !std::equal(wanted.begin(), wanted.end(), args.begin(), args.end(), isEqual))
    return false;
  if (data->validateMethodName.empty()) return true;
  const Method* method = typeInfo().FindMethod(data->validateMethodName);
  // A wrong method name in the table shows up only here, once an event with fitting arguments
  // arrives.
  if (!method) throw std::runtime_error("Not ValidateMethodName: " + data->validateMethodName);
  return method->call(this, {data}).As<bool>();
}

// Serves as a check method but does the jump itself. It returns false so that `OnMsgEvent` doesn't
// also move a step on or back.
bool BeginnerGuidance::Goto(const std::shared_ptr<GuideEventData>& data)
{
  const auto& values = data->validateParameters;
  const auto group = values.size() < 2 ? std::nullopt : Text::ToNumber<int>(values[0]);
  const auto step = values.size() < 2 ? std::nullopt : Text::ToNumber<int>(values[1]);
  // `TellAndTry` gets the step before the goal, just as triggers pass the step that was done:
  // "Goto#3#2" passes group 3, step 1. With fewer than two values, or one that isn't a number,
  // nothing happens.
  if (group && step) TellAndTry({*group, *step - 1});
  return false;
}

bool BeginnerGuidance::HasFlower() const
{
  return MapCtrller::I && MapCtrller::I->GetThingOnMap([](const ThingOnMap& thing) {
    return thing.Subtype == CommonItemID::FieldFlower_SubType;
  });
}

bool BeginnerGuidance::HasEmptyField() const
{
  return MapCtrller::I && MapCtrller::I->GetThingOnMap([](const ThingOnMap& thing) {
    // A bed without an object in the scene doesn't count.
    return thing.Trans && IsEmptyBed(thing, CommonItemID::Bed_SubType);
  });
}

// Things on the map

ThingOnMapPtr BeginnerGuidance::FindThingOnMap(int id)
{
  if (!MapCtrller::I) return nullptr;
  // For a field any empty bed of the same subtype will do, as a bed with a flower can't be sown.
  if (ID::ItemMainType(id) == static_cast<int>(ThingType::Field))
    return MapCtrller::I->GetThingOnMap(
        [subtype = ID::ItemSubType(id)](const ThingOnMap& thing) { return IsEmptyBed(thing, subtype); });
  std::string prefix = std::to_string(id);
  // Without the last two digits, which change with each upgrade.
  if (prefix.size() >= 2) prefix.resize(prefix.size() - 2);
  // With ID 21010001 the prefix is "210100", so a thing with ID 21010003 is found too.
  return MapCtrller::I->GetThingOnMap(
      [&](const ThingOnMap& thing) { return std::to_string(thing.DefID).starts_with(prefix); });
}

Ref<Object> BeginnerGuidance::FindBuilding(int id)
{
  const ThingOnMapPtr thing = FindThingOnMap(id);
  return thing ? thing->Trans : Ref<Object>();
}

Ref<ThingCtrller> BeginnerGuidance::FindThingCtrller(int id)
{
  const Ref<Object> thing = FindBuilding(id);
  return thing ? thing->Get<ThingCtrller>() : Ref<ThingCtrller>();
}
