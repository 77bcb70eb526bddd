#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

class Label;

// Writes the text of the label beside it letter by letter.
class Typewriter : public Component {
  REFLECTED
 public:
  int charsPerSecond = 20;
  Event<> onFinished;
  void Finish();  // the whole text at once
  void ResetToBeginning();

 protected:
  void Update() override;

 private:
  float shown_ = 0;
  bool isWriting_ = true;
};
