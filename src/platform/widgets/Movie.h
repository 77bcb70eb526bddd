#pragma once

#include <string>

#include "platform/device/Operation.h"
#include "platform/scene/Component.h"

class Sprite;

// A short film over the whole screen, on black, until a touch or its end. There are no moving pictures in the
// package: for "Prelude/Town.mp4" the view wanders over the picture "Prelude/Town.png".
class Movie : public Component {
  REFLECTED
 public:
  static Operation Play(const std::string& path);  // over at once when there is no such picture

 protected:
  void Update() override;
  void OnDestroy() override;

 private:
  void OnPress(bool isPressed);

  Operation operation_;
  Ref<Sprite> picture_;
  double beganAt_ = 0;
};
