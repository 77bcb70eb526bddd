#pragma once

#include <vector>

#include "platform/base/Delegate.h"

// Asks before the last flower of a kind is used up.
class ConsumeMaterial {
 public:
  using ConsumeCallBack = Delegate<void()>;
  // The window that asks the player sets this function. Without it the answer is yes.
  static inline Delegate<void(const std::vector<int>& itemIds, const ConsumeCallBack& successCall,
                              const ConsumeCallBack& failCall)>
      ask = [](const std::vector<int>&, const ConsumeCallBack& successCall, const ConsumeCallBack&) {
        successCall();
      };

  static void Consume(const std::vector<int>& itemIds, const ConsumeCallBack& successCall,
                      const ConsumeCallBack& failCall)
  {
    ask(itemIds, successCall, failCall);
  }
};
