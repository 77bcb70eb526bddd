#pragma once

#include "platform/widgets/EventListener.h"

// Reports each frame how a finger moves after it has pressed the trigger, in pixels of the screen.
class UISlideGesture : public Component {
  REFLECTED
 public:
  // The arguments: the movement since the press, the movement of the last frame with reversed signs, and its
  // speed. The last two have no meaning in the first call.
  Event<UISlideGesture*, Vec2, Vec2, float> SlideGestureCallback;
  Ref<EventListener> m_BtnTrigger;

  Vec2 beginTouchScreen() const { return m_BeginTouchScreen; }
  Vec2 currentTouchScreen() const { return m_CurrTouchScreen; }
  Vec2 lastTouchScreen() const { return m_LastTouchScreen; }
  void InterruptSlide() { m_IsSliding = false; }  // ignores this finger until the next press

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
