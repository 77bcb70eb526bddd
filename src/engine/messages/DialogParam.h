#pragma once

#include <string>

#include "platform/base/Delegate.h"
#include "platform/widgets/Label.h"

// The text and the buttons of a dialog. A button with a callback is always shown. The Enter key also presses
// the confirm button if it is the only one and has no text of its own, so a question needs its own text.
struct DialogParam {
  MEMBER_ENUM(ButtonColor, Green, Red)

  std::string msg;
  bool hasTopRightCloseBtn = true;
  Delegate<void()> onClose;
  bool hasConfirmBtn = true;
  Delegate<void()> onConfirm;
  bool hasCancelBtn = false;
  Delegate<void()> onCancel;
  bool hasMask = true;
  bool isMaskReactable = true;  // has no effect, but scripts may set it
  std::string replaceConfirmTxtKey;
  ButtonColor confirmButtonColor = ButtonColor::Green;
  std::string replaceCancelTxtKey;
  ButtonColor cancelButtonColor = ButtonColor::Red;
  bool canCloseWhenClickBlankArea = true;  // and by a tap on the close button
  Label::Align alignment = Label::Align::Center;
  int fontSize = 40;
  Pivot pivot = Pivot::Center;
};
