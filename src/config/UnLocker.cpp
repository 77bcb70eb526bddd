#include "config/UnLocker.h"

#include <stdexcept>

int Formula::Compare(const Value& a, const Value& b)
{
  const auto order = [](const auto& one, const auto& other) { return (one > other) - (one < other); };
  const auto isNumber = [](const Value& value) {
    return value.kind() >= Value::Kind::Int && value.kind() <= Value::Kind::Double;
  };
  const auto isWhole = [](const Value& value) {
    return value.kind() == Value::Kind::Int || value.kind() == Value::Kind::Long;
  };
  if (isWhole(a) && isWhole(b)) return order(a.As<std::int64_t>(), b.As<std::int64_t>());
  if (isNumber(a) && isNumber(b)) return order(a.As<double>(), b.As<double>());
  if (a.kind() != Value::Kind::Text || b.kind() != Value::Kind::Text)
    throw std::invalid_argument("only two numbers or two texts can be compared");
  return order(a.As<std::string>(), b.As<std::string>());
}

UnLocker& UnLocker::Add(const Value& a, const Value& b, const Comparison& function)
{
  allConditions.push_back({a, b, function});
  return *this;
}

bool UnLocker::RunFormula() const
{
  bool holds = true;
  for (const Parameters& condition : allConditions)
    holds = condition.Function(condition.Left, condition.Right) && holds;
  return holds;
}
