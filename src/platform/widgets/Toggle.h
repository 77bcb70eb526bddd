#pragma once

#include <vector>

#include "platform/base/Event.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

// Something that is on or off, alone or as one of a group of which only one is on. Switching one on first
// switches the others of its group off, each reporting, then reports itself. A group ends at its window.
class Toggle : public Component {
  REFLECTED
 public:
  int group = 0;  // 0: on its own
  bool startsOn = false;
  bool canBeNone = false;  // the last one on in a group may be switched off
  std::vector<Ref<Object>> shownOn, shownOff;
  Event<> onChange;
  static Ref<Toggle> current;  // the one that changed, while onChange runs

  bool value() const { return isOnValue_; }
  void SetValue(bool value, bool notify = true);
  void Start() override;  // reports one that starts on; may be called early, then it doesn't run again

 protected:
  void Awake() override;

 private:
  void OnClick();
  void ShowParts(bool isOnValue);
  void Show(bool notify);

  bool isOnValue_ = false;
  bool hasStarted_ = false;
};
