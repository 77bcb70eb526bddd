#pragma once

#include <cstddef>
#include <memory>
#include <vector>

#include "platform/base/Reflection.h"

// The rows of one table for code that doesn't know their type: a `std::vector` of them behind a plain face.
class Table {
 public:
  // A number of empty rows.
  template <class T>
  static Table Of(size_t count)
  {
    auto* list = new std::vector<T>(count);
    return {T::StaticType(),
            {list, [](void* made) { delete static_cast<std::vector<T>*>(made); }},
            list->data(),
            count,
            sizeof(T)};
  }
  using Maker = Table (*)(size_t count);

  const TypeInfo& row() const { return *row_; }
  size_t count() const { return count_; }
  void* operator[](size_t index) const { return static_cast<char*>(first_) + index * size_; }

  // None when the rows are of another type.
  template <class T>
  const std::vector<T>* As() const
  {
    return row_ == &T::StaticType() ? static_cast<const std::vector<T>*>(list_.get()) : nullptr;
  }

 private:
  Table(const TypeInfo& row, std::shared_ptr<void> list, void* first, size_t count, size_t size)
      : row_(&row), list_(std::move(list)), first_(first), count_(count), size_(size)
  {
  }

  const TypeInfo* row_;
  std::shared_ptr<void> list_;
  void* first_;
  size_t count_, size_;
};
