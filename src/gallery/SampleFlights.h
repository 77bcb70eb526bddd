#pragma once

#include <vector>

#include "platform/scene/Object.h"

// Lets things fly to their counters one after another, for the gallery. A counter has an "Icon" and a
// "Count".
class SampleFlights : public Component {
  REFLECTED
 public:
  std::vector<int> things;
  std::vector<Ref<Object>> counters;  // one for each thing, in the same order
  Ref<Object> from;

 protected:
  void OnEnable() override { StartRoutine(Send()); }
  void OnDisable() override;

 private:
  Routine Send();
  void Send(int thing, int count, const Ref<Object>& counter);
  void Land(const Ref<Object>& counter, int count);
};
