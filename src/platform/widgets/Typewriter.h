#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

// Shows the text of the label on its object letter by letter, again each time it is shown. When this
// component is disabled, the whole text is visible.
class Typewriter : public Component {
  REFLECTED
 public:
  int charsPerSecond = 20;
  Event<> onFinished;
  void Finish();  // shows the whole text at once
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
