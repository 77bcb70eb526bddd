#pragma once

#include "items/town/FeatureAnswers.h"

// Gains wait while one of these exists. Then they fly one after another, also after an error.
class FlightQueue {
 public:
  FlightQueue()
  {
    if (count++ == 0) FeatureAnswers::QueueFlights(true);
  }
  ~FlightQueue()
  {
    if (--count == 0) FeatureAnswers::QueueFlights(false);
  }
  FlightQueue(const FlightQueue&) = delete;

 private:
  static inline int count = 0;
};
