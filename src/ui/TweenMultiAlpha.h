#pragma once

#include "platform/drawing/Renderer.h"
#include "platform/tween/Tween.h"

// Fades all that an object and everything below it show.
class TweenMultiAlpha : public Tween {
  REFLECTED
 public:
  float from = 1, to = 1;

  void Cache();  // looks again for what there is to fade
  float value() const { return m_CurrValue; }
  void SetValue(float alpha);
  void SetStartToCurrentValue() override { from = m_CurrValue; }
  void SetEndToCurrentValue() override { to = m_CurrValue; }

  static Ref<TweenMultiAlpha> Begin(Object& go, float duration, float alpha, float fromAlpha);

 protected:
  void OnUpdate(float factor, bool finished) override;

 private:
  std::vector<Ref<Renderer>> shown;  // widgets, or else pictures of the map
  bool mCached = false;
  float m_CurrValue = 0;
};
