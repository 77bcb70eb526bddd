#pragma once

#include <functional>
#include <vector>

// Comparisons as functions, so that other code can combine them into conditions.
struct Formula {
  template <class T>
  static bool Equal(const T& a, const T& b)
  {
    return a == b;
  }
  template <class T>
  static bool NotEqual(const T& a, const T& b)
  {
    return a != b;
  }
  template <class T>
  static bool Greater(const T& a, const T& b)
  {
    return a > b;
  }
  template <class T>
  static bool GEqual(const T& a, const T& b)
  {
    return a >= b;
  }
  template <class T>
  static bool Less(const T& a, const T& b)
  {
    return a < b;
  }
  template <class T>
  static bool LEqual(const T& a, const T& b)
  {
    return a <= b;
  }
};

// A list of conditions that must all hold.
//   UnLocker<int>().Add(level, 5, &Formula::GEqual<int>).RunFormula()
template <class T>
class UnLocker {
 public:
  using Comparison = std::function<bool(const T&, const T&)>;
  struct Parameters {
    T Left, Right;
    Comparison Function;
  };

  int RegionId = 0;
  std::vector<Parameters> allConditions;

  UnLocker& Add(T a, T b, Comparison function)
  {
    allConditions.push_back({std::move(a), std::move(b), std::move(function)});
    return *this;
  }
  void Clear() { allConditions.clear(); }
  bool RunFormula() const  // checks every condition, also after one has failed
  {
    bool holds = true;
    for (const Parameters& condition : allConditions) {
      holds = condition.Function(condition.Left, condition.Right) && holds;
    }
    return holds;
  }
};
