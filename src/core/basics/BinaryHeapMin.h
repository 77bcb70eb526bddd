#pragma once

#include <algorithm>
#include <vector>

// A heap with the smallest element on top. Pointers are compared by the objects they point to.
template <class T>
class BinaryHeapMin {
 public:
  size_t nSize() const { return list_.size(); }
  void Enqueue(T element)
  {
    list_.push_back(std::move(element));
    std::push_heap(list_.begin(), list_.end(), IsLater);
  }
  // None when the heap is empty.
  T FindMin() const { return list_.empty() ? T() : list_.front(); }
  T DequeueMin()
  {
    if (list_.empty()) return T();
    std::pop_heap(list_.begin(), list_.end(), IsLater);
    T least = std::move(list_.back());
    list_.pop_back();
    return least;
  }

 private:
  static bool IsLater(const T& a, const T& b) { return *b < *a; }

  std::vector<T> list_;
};
