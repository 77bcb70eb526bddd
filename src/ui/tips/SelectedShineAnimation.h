#pragma once

#include "ui/motion/TweenMultiColor.h"

// Shines while a thing is chosen. While it is moved, it is white where it may stand, and red elsewhere.
class SelectedShineAnimation : public Component {
  REFLECTED
 public:
  Ref<TweenMultiColor> m_TweenColor;

  void Play();
  void Stop();
  void SetCanPut(bool canPut);

 protected:
  void Awake() override;
};
