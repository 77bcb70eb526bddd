#pragma once

#include <vector>

#include "platform/scene/Object.h"

// Shows tips of all kinds at once, for the gallery: in the game a new one closes the last.
class SampleTips : public Component {
  REFLECTED
 public:
  int itemDefId = 0;
  Ref<Object> counted, led;  // with the stock, and with a way to where the thing is made
  std::vector<Ref<Object>> named;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Show();
};
