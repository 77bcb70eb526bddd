#pragma once

#include <string>

#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"

// A longer explanation with a close button.
class DialogHelp : public Component {
  REFLECTED
 public:
  Ref<Label> content;
  Ref<Object> btnClose;

  void Show(const std::string& text);
};
