#pragma once

#include <string>

#include "platform/device/Operation.h"
#include "platform/scene/Component.h"

class Sprite;

// A short film over the whole screen. It ends with a touch or after its time. The package has no real films:
// for "Prelude/Town.mp4" it shows the picture "Prelude/Town.png" and moves over it.
class Movie : public Component {
  REFLECTED
 public:
  static Operation Play(const std::string& path);  // ends at once when there is no such picture

 protected:
  void Update() override;
  void OnDestroy() override;

 private:
  void OnPress(bool isPressed);

  Operation operation_;
  Ref<Sprite> picture_;
  double beganAt_ = 0;
};
