#pragma once

#include <string>
#include <vector>

#include "platform/scene/Object.h"

// Stands on a widget or a thing and waits for the touch that ends a step. Then it calls a method of `Target`
// by its name, and all triggers of the step are destroyed. Things call its methods by messages.
class GuideTrigger : public Component {
  REFLECTED
 public:
  static constexpr const char* backTrack = "BackTrack";  // goes back when the step wasn't done

  Ref<Component> Target;
  std::string MethodName;
  std::vector<int> Parameters;  // the group and the step; may be empty
  bool EnableClick = false, EnableStart = false, EnableEnd = false, EnableClickThing = false,
       EnableWaitThing = false, EnableBackTrack = false, EnableOnSelect = false, EnableOnDeselect = false,
       EnableDownThing = false, EnableUpThing = false, EnablePositionChangedThing = false;

  static Ref<GuideTrigger> Put(Object& object, const Ref<Component>& target, const std::string& method,
                               const std::vector<int>& parameters = {});
  // Switches on one message by its name. Unknown names do nothing. "OnSelect" needs `isSelected` too, as it
  // is also used for leaving a widget.
  void Enable(const std::string& event, bool isSelected = false);

 private:
  void OnClick() { FireIf(EnableClick); }
  void OnSelect(bool) { FireIf(EnableOnSelect || EnableOnDeselect); }
  void OnClickThing() { FireIf(EnableClickThing); }
  void OnWaitThing() { FireIf(EnableWaitThing); }
  void OnDownThing() { FireIf(EnableDownThing); }
  void OnUpThing() { FireIf(EnableUpThing); }
  void OnPositionChangedThing() { FireIf(EnablePositionChangedThing); }
  // Called on a copy that is dragged, with the trigger of the original widget.
  void OnStart(const Ref<GuideTrigger>& source) { FireFor(EnableStart, source); }
  void OnEnd(const Ref<GuideTrigger>& source) { FireFor(EnableEnd, source); }
  void BackTrack(const Ref<GuideTrigger>& source) { FireFor(EnableBackTrack, source); }

  void FireIf(bool isEnabled) { FireFor(isEnabled, this); }
  void FireFor(bool isEnabled, const Ref<GuideTrigger>& source);
};
