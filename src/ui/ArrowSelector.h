#pragma once

#include "platform/input/Collider.h"
#include "platform/widgets/EventListener.h"

// What all selectors with a minus and a plus arrow have in common: the place in a list whose values they
// don't know. A press moves it by a step; an arrow that is held for a second moves it quickly.
class ArrowSelector : public Component {
  REFLECTED
 public:
  Ref<EventListener> m_BtnMinus, m_BtnAdd;
  Ref<Collider> m_ColliderMinus, m_ColliderAdd;

 protected:
  struct Steps {
    int idxStep = 1, quickIdxStep = 3;
    bool autoDisableArrow = true;
  };

  void Awake() override;
  void Update() override;
  virtual int Count() const = 0;
  virtual void OnSelected(int idx) = 0;  // after each refresh, also without a change
  void Refresh(int idx, const Steps& steps);
  void EndLongPresses();

  int m_CurrIdx = -1;

 private:
  struct Arrow {
    Ref<EventListener>& button;
    Ref<Collider>& collider;
    float& longPressTime;
    int direction;
  };
  Arrow Minus() { return {m_BtnMinus, m_ColliderMinus, m_BtnMinusLongPressTime, -1}; }
  Arrow Add() { return {m_BtnAdd, m_ColliderAdd, m_BtnAddLongPressTime, 1}; }
  void Listen(Arrow arrow);
  void OnPress(Arrow arrow, bool isPressed);
  void Hurry(Arrow arrow);
  void Allow(Arrow arrow, bool isClickable);

  float m_LongPressDelay = 1;
  float m_BtnMinusLongPressTime = -1, m_BtnAddLongPressTime = -1;  // from then on it moves quickly
  Steps steps_;
};
