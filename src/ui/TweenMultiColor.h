#pragma once

#include "platform/drawing/Renderer.h"
#include "platform/tween/Tween.h"

// Colours all that an object and everything below it show: its widgets, or else its pictures on the map.
class TweenMultiColor : public Tween {
  REFLECTED
 public:
  Color from, to;

  void Cache();  // looks again for what there is to colour
  Color value() const { return m_CurrValue; }
  void SetValue(Color color);
  void SetStartToCurrentValue() override { from = m_CurrValue; }
  void SetEndToCurrentValue() override { to = m_CurrValue; }
  void SetCurrentValueToStart() { SetValue(from); }
  void SetCurrentValueToEnd() { SetValue(to); }

  static Ref<TweenMultiColor> Begin(Object& go, float duration, Color color);

 protected:
  void OnUpdate(float factor, bool finished) override;

 private:
  std::vector<Ref<Renderer>> shown;
  bool mCached = false;
  Color m_CurrValue;
};
