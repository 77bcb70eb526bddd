#pragma once

#include <string>

#include "platform/base/Delegate.h"
#include "platform/scene/Component.h"

// The screens on which replacements for outside services ask the player something. They cover everything
// else. Their buttons call `Choose` with a number, and 0 stands for "no".
class KitScreen : public Component {
  REFLECTED
 public:
  using Answer = std::function<void(int choice)>;

  // When these screens don't exist, as in tests, the answer is 1.
  static void Ask(const std::string& question, Answer answer);
  static bool Decline();               // answers the open question with "no"; false when there is none
  static double SecondsSinceAnswer();  // 0 while a question is open
  Ref<Object> questions;

 private:
  void Choose(int choice);

  Answer answer_;  // empty when nothing is asked
  double answered_ = 0;
};
