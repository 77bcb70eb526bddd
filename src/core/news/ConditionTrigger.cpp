/*
 * Keeps a flag for each condition and calls back when `Trigger` sets the last one.
 */
#include "core/news/ConditionTrigger.h"

void ConditionTrigger::RegisterCondition(EventNameList conditionType)
{
  for (const std::string* name : conditionType()) RegisterCondition(*name);
}

void ConditionTrigger::UnregisterCondition(EventNameList conditionType)
{
  // Removing the last unmet condition doesn't call back.
  for (const std::string* name : conditionType()) UnregisterCondition(*name);
}

void ConditionTrigger::Reset()
{
  for (auto& [condition, isMet] : m_DicTrigger) isMet = false;
}

void ConditionTrigger::Trigger(const std::string& condition)
{
  bool* isMet = m_DicTrigger.Get(condition);
  // With A and B registered, A, A, B calls back once, at B.
  if (!isMet || *isMet) return;
  *isMet = true;
  for (const auto& [other, isOtherMet] : m_DicTrigger) {
    if (!isOtherMet) return;
  }
  TriggerCallback();
}
