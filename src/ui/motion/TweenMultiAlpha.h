#pragma once

#include "platform/drawing/Renderer.h"
#include "platform/tween/Tween.h"

// Changes the alpha of an object and of everything below it.
class TweenMultiAlpha : public Tween {
  REFLECTED
 public:
  float from = 1, to = 1;

  void Cache();  // call it when objects were added or removed
  float value() const { return m_CurrValue; }
  void SetValue(float alpha);
  void SetStartToCurrentValue() override { from = m_CurrValue; }
  void SetEndToCurrentValue() override { to = m_CurrValue; }

  static Ref<TweenMultiAlpha> Begin(Object& go, float duration, float alpha, float fromAlpha);

 protected:
  void OnUpdate(float factor, bool finished) override;

 private:
  std::vector<Ref<Renderer>> shown_;  // the widgets, or the pictures of the map if there are no widgets
  bool mCached = false;
  float m_CurrValue = 0;
};
