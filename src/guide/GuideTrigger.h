#pragma once

#include <string>
#include <vector>

#include "platform/scene/Object.h"

// Waits on a widget or a thing for what ends a step, then calls a method of the guidance by name and goes,
// with all others of its step. It hears of things by the messages that are called as its methods.
class GuideTrigger : public Component {
  REFLECTED
 public:
  static constexpr const char* backTrack = "BackTrack";  // undoes the step when it wasn't done

  Ref<Component> Target;
  std::string MethodName;
  std::vector<int> Parameters;  // the group and the step, or none
  bool EnableClick = false, EnableStart = false, EnableEnd = false, EnableClickThing = false,
       EnableWaitThing = false, EnableBackTrack = false, EnableOnSelect = false, EnableOnDeselect = false,
       EnableDownThing = false, EnableUpThing = false, EnablePositionChangedThing = false;

  static Ref<GuideTrigger> Put(Object& object, const Ref<Component>& target, const std::string& method,
                               const std::vector<int>& parameters = {});
  // By the name of the message; other names leave all as it is. Choosing and leaving a widget have one.
  void Enable(const std::string& event, bool isSelected = false);

 private:
  void OnClick() { FireIf(EnableClick); }
  void OnSelect(bool) { FireIf(EnableOnSelect || EnableOnDeselect); }
  void OnClickThing() { FireIf(EnableClickThing); }
  void OnWaitThing() { FireIf(EnableWaitThing); }
  void OnDownThing() { FireIf(EnableDownThing); }
  void OnUpThing() { FireIf(EnableUpThing); }
  void OnPositionChangedThing() { FireIf(EnablePositionChangedThing); }
  // On a copy that is dragged, with the trigger of the widget that it was taken from.
  void OnStart(const Ref<GuideTrigger>& source) { FireFor(EnableStart, source); }
  void OnEnd(const Ref<GuideTrigger>& source) { FireFor(EnableEnd, source); }
  void BackTrack(const Ref<GuideTrigger>& source) { FireFor(EnableBackTrack, source); }

  void FireIf(bool isEnabled) { FireFor(isEnabled, this); }
  void FireFor(bool isEnabled, const Ref<GuideTrigger>& source);
};
