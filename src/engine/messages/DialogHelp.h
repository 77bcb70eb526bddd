#pragma once

#include <string>

#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"

// A longer explanation. Its button closes it, and so does a tap beside it.
class DialogHelp : public Component {
  REFLECTED
 public:
  Ref<Label> content;
  Ref<Object> btnClose, Mask;

  void Show(const std::string& text);
};
