#pragma once

#include <vector>

#include "platform/scene/Object.h"

// Shows all kinds of tips at the same time, for the gallery. In the game a new tip closes the old one.
class SampleTips : public Component {
  REFLECTED
 public:
  int itemDefId = 0;
  // A tip with the number in stock, and one with a button to where the thing is made.
  Ref<Object> counted, led;
  std::vector<Ref<Object>> named;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Show();
};
