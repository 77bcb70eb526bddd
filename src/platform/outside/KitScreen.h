#pragma once

#include <string>

#include "platform/base/Delegate.h"
#include "platform/scene/Component.h"

// The screens on which stand-ins ask the player something, over all that the game shows. Their
// buttons answer a number by `Choose`; 0 stands for "no".
class KitScreen : public Component {
  REFLECTED
 public:
  using Answer = std::function<void(int choice)>;

  // Without these screens, as in tests, the answer is 1.
  static void Ask(const std::string& question, Answer answer);
  Ref<Object> questions;

 private:
  void Choose(int choice);

  Answer answer_;  // none while nothing is asked
};
