#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

// On the dark area around a dialog that is part of a window. The player leaves the dialog with a tap on this
// area, or with the back key.
class DialogMask : public Component {
  REFLECTED
 public:
  Event<Object*> onLeave;

  void Leave();

  // The second tap on what has opened a dialog often lands beside it. Such a tap must not close it.
  static bool IsSecondTap(double opening);

 protected:
  void OnEnable() override;

 private:
  void OnClick();

  double opening_ = 0;
};
