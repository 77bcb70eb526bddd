#pragma once

#include "platform/base/Routine.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

// A whole number between two limits. "AddButton" and "SubButton" change it, and go on while they are pressed.
// "Num" shows it.
class CustomNumEditor : public Component {
  REFLECTED
 public:
  using ChangeDelegate = Delegate<void(int)>;

  int MinValue = 0, MaxValue = 100;
  int Speed = 10;  // steps in a second while a button is pressed
  int Value = 0;
  bool bPressed = false;
  ChangeDelegate changeNotify;  // called after every step, also at a limit

  void UpdateValue(int tvalue, int tminvalue, int tmaxvalue, int tspeed);

 protected:
  void Awake() override;

 private:
  void OnAddPress(Object* go, bool isPressed);
  void OnSubPress(Object* go, bool isPressed);
  void Hold(int unit, bool isPressed);
  void Change(int num);
  Routine Repeat();

  Ref<Object> SubButton, AddButton, Num;
  int ChangeUnit = 0;
  Routine repeating_;
};
