#pragma once

#include "platform/scene/Component.h"

class Label;

// The last lines of the log, over everything; a tap closes it.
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
