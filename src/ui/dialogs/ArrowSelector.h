#pragma once

#include <string>

#include "platform/input/Collider.h"
#include "platform/widgets/EventListener.h"

// Base of all selectors with a minus and a plus arrow. It knows only the place in a list, not the values. A
// tap moves by one step. An arrow that is pressed for a second moves quickly.
class ArrowSelector : public Component {
  REFLECTED
 public:
  Ref<EventListener> m_BtnMinus, m_BtnAdd;
  Ref<Collider> m_ColliderMinus, m_ColliderAdd;

 protected:
  struct Steps {
    int idxStep = 1, quickIdxStep = 3;
    bool autoDisableArrow = true;
    std::string whyNoMore;  // what the gray plus arrow says; a text or its id
  };

  void Awake() override;
  void Update() override;
  virtual int Count() const = 0;
  virtual void OnSelected(int idx) = 0;  // called after each refresh, also if nothing changed
  void Refresh(int idx, const Steps& steps);
  void EndLongPresses();

  int m_CurrIdx = -1;

 private:
  struct Arrow {
    Ref<EventListener>& button;
    Ref<Collider>& collider;
    double& longPressTime;
    int direction;
  };
  Arrow Minus() { return {m_BtnMinus, m_ColliderMinus, m_BtnMinusLongPressTime, -1}; }
  Arrow Add() { return {m_BtnAdd, m_ColliderAdd, m_BtnAddLongPressTime, 1}; }
  void Listen(Arrow arrow);
  void OnPress(Arrow arrow, bool isPressed);
  void Hurry(Arrow arrow);
  void SetUsable(Arrow arrow, const std::string& whyNot);

  float m_LongPressDelay = 1;
  // The time from which on it moves quickly; -1 without a press.
  double m_BtnMinusLongPressTime = -1, m_BtnAddLongPressTime = -1;
  Steps steps_;
};
