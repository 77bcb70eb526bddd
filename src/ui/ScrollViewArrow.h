#pragma once

#include "platform/widgets/ScrollView.h"
#include "ui/CustomButton.h"

// Switches the arrows beside a horizontal scroll view off where there is nothing more to see.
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
