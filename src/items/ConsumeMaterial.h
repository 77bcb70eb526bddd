#pragma once

// Not built yet: the window that asks before the last flower of a kind is used up. Until then the answer is
// yes.

#include <vector>

#include "platform/base/Delegate.h"

class ConsumeMaterial {
 public:
  using ConsumeCallBack = Delegate<void()>;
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
