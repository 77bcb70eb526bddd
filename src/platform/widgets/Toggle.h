#pragma once

#include <vector>

#include "platform/base/Event.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

// A switch that is on or off. In a group only one can be on: switching one on first switches off the others.
// Each of them reports its change, and this one reports last. Toggles of other windows don't belong to the
// group.
class Toggle : public Component {
  REFLECTED
 public:
  int group = 0;  // 0 means no group
  bool startsOn = false;
  bool canBeNone = false;  // allows that all of a group are off
  std::vector<Ref<Object>> shownOn, shownOff;
  Event<> onChange;
  static Ref<Toggle> current;  // the toggle whose `onChange` is running

  bool value() const { return isOnValue_; }
  void SetValue(bool value, bool notify = true);
  void Start() override;  // reports a toggle that is on at the start; may be called earlier by other code

 protected:
  void Awake() override;

 private:
  void OnClick();
  void ShowParts(bool isOnValue);
  void Show(bool notify);

  bool isOnValue_ = false;
  bool hasStarted_ = false;
};
