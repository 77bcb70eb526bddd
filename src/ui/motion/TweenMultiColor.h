#pragma once

#include "platform/drawing/Renderer.h"
#include "platform/tween/Tween.h"

// Changes the colour of an object and of everything below it: its widgets, or its pictures on the map if
// there are no widgets.
class TweenMultiColor : public Tween {
  REFLECTED
 public:
  Color from, to;

  void Cache();  // call it when objects were added or removed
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
  std::vector<Ref<Renderer>> shown_;
  bool mCached = false;
  Color m_CurrValue;
};
