#pragma once

#include "platform/scene/Component.h"

class Label;

// Shows the last lines of the log in front of everything. A tap closes it.
class LogViewer : public Component {
  REFLECTED
 public:
  static void Show();

 protected:
  void Update() override;

 private:
  void OnClick();

  Ref<Label> label_;
};
