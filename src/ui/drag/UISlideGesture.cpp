/*
 * Follows a slide from the press on the trigger until its release or `InterruptSlide`. The press
 * stores the start, and `Update` then compares positions and sends the result to the listeners.
 */
#include "ui/drag/UISlideGesture.h"

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "platform/widgets/Ui.h"

REFLECT(UISlideGesture, Component, m_BtnTrigger)

void UISlideGesture::Awake()
{
  m_BtnTrigger->onPress = {this, &UISlideGesture::__OnTriggerPressed};
}

void UISlideGesture::Update()
{
  __UpdateSlideGesture(Clock::delta);
}

void UISlideGesture::__OnTriggerPressed(Object*, bool isPressed)
{
  m_IsSliding = isPressed;
  if (!isPressed) return;
  m_BeginTouchScreen = Ui::lastEventPosition;
  m_CurrTouchScreen = m_LastTouchScreen = {};
}

void UISlideGesture::__UpdateSlideGesture(float deltaTime)
{
  if (!m_IsSliding) return;
  m_LastTouchScreen = m_CurrTouchScreen;
  m_CurrTouchScreen = Input::AveragePosition();
  Vec2 offset = m_CurrTouchScreen - m_BeginTouchScreen;
  Vec2 lastOffset = m_LastTouchScreen - m_CurrTouchScreen;
  // 10 pixels in 0.02 s give 500. A frame without duration gives 0 instead of a division by zero.
  float speed = deltaTime > 0 ? lastOffset.length() / deltaTime : 0;
  // A subclass may change the three values here before the listeners get them.
  _OnUpdateSlideGesture(offset, lastOffset, speed);
  SlideGestureCallback(this, offset, lastOffset, speed);
}
