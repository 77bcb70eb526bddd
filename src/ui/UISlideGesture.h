#pragma once

#include "platform/widgets/EventListener.h"

// Tells in every frame how a finger that pressed the trigger moves on, in pixels of the screen.
class UISlideGesture : public Component {
  REFLECTED
 public:
  // The way since the press, the way back of the last frame, and how quick that was; these two mean nothing
  // yet when it is told for the first time.
  Event<UISlideGesture*, Vec2, Vec2, float> SlideGestureCallback;
  Ref<EventListener> m_BtnTrigger;

  Vec2 beginTouchScreen() const { return m_BeginTouchScreen; }
  Vec2 currentTouchScreen() const { return m_CurrTouchScreen; }
  Vec2 lastTouchScreen() const { return m_LastTouchScreen; }
  void InterruptSlide() { m_IsSliding = false; }  // until the next press

 protected:
  void Awake() override;
  void Update() override;
  virtual void _OnUpdateSlideGesture(Vec2& slideOffset, Vec2& lastSlideOffset, float& slideSpeed) {}

 private:
  void __OnTriggerPressed(Object* go, bool isPressed);
  void __UpdateSlideGesture(float deltaTime);

  bool m_IsSliding = false;
  Vec2 m_BeginTouchScreen, m_CurrTouchScreen, m_LastTouchScreen;
};
