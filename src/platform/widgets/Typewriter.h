#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

// Writes the text of the label beside it letter by letter, anew each time it is shown. Without it, or hidden,
// the label has its whole text.
class Typewriter : public Component {
  REFLECTED
 public:
  int charsPerSecond = 20;
  Event<> onFinished;
  void Finish();  // the whole text at once
  void ResetToBeginning();

 protected:
  void OnEnable() override { ResetToBeginning(); }
  void Update() override;
  void OnDisable() override;

 private:
  void Show(int letters);

  float shown_ = 0;
  bool isWriting_ = false;
};
