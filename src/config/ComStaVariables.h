#pragma once

#include <string>

// Values that scripts share with each other.
struct ComStaVariables {
  static inline int unlockLevel = 0;
  static inline std::string queueId;
  static inline int SortingOrderLayer = 5;
  static inline int tradeExp = 0, tradeLevel = 0;
  static inline int itemId = 0, itemNum = 0, itemTotalPrice = 0;
  static inline int diamondExpTimes = 0, helpTimes = 0;
};
