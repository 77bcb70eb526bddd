#pragma once

#include "platform/widgets/ScrollView.h"
#include "ui/parts/CustomButton.h"

// Hides the arrow beside a horizontal scroll view when there is nothing more on that side.
class ScrollViewArrow : public Component {
  REFLECTED
 public:
  Ref<CustomButton> arrowLeft, arrowRight;

  void OnStoppedMovingCallback();

 protected:
  void Start() override;
  void OnEnable() override;

 private:
  void Begin();

  Ref<ScrollView> scrollView;
};
