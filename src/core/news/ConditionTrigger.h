#pragma once

#include <string>

#include "platform/base/Delegate.h"
#include "platform/base/EventNames.h"
#include "platform/base/OrderedMap.h"

// Calls back when all of its named conditions have been met. After a reset they must all be met again.
class ConditionTrigger {
 public:
  Delegate<void()> TriggerCallback;

  void RegisterCondition(const std::string& condition) { m_DicTrigger[condition] = false; }
  void RegisterCondition(EventNameList conditionType);
  void UnregisterCondition(const std::string& condition) { m_DicTrigger.erase(condition); }
  void UnregisterCondition(EventNameList conditionType);
  void Clear() { m_DicTrigger.clear(); }
  void Reset();
  void Trigger(const std::string& condition);

 private:
  OrderedMap<std::string, bool> m_DicTrigger;
};
