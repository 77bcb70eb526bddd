#pragma once

#include "ui/TweenMultiColor.h"

// Shines while a thing is chosen to be moved; then it stays white where the thing fits, and red where not.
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
