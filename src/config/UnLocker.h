#pragma once

#include <vector>

#include "platform/base/Value.h"

// Comparisons of two numbers or two texts, for scripts. They can be combined into the conditions of an
// `UnLocker`.
struct Formula {
  static bool Equal(const Value& a, const Value& b) { return Compare(a, b) == 0; }
  static bool NotEqual(const Value& a, const Value& b) { return Compare(a, b) != 0; }
  static bool Greater(const Value& a, const Value& b) { return Compare(a, b) > 0; }
  static bool GEqual(const Value& a, const Value& b) { return Compare(a, b) >= 0; }
  static bool Less(const Value& a, const Value& b) { return Compare(a, b) < 0; }
  static bool LEqual(const Value& a, const Value& b) { return Compare(a, b) <= 0; }

 private:
  static int Compare(const Value& a, const Value& b);
};

// A list of conditions that must all hold, for scripts.
//   game.UnLocker.new():Add(level, 5, game.Formula.GEqual):RunFormula()
class UnLocker {
 public:
  using Comparison = Delegate<bool(const Value&, const Value&)>;
  struct Parameters {
    Value Left, Right;
    Comparison Function;
  };

  int RegionId = 0;
  std::vector<Parameters> allConditions;

  UnLocker& Add(const Value& a, const Value& b, const Comparison& function);
  void Clear() { allConditions.clear(); }
  bool RunFormula() const;  // checks every condition, also after one has failed
};
