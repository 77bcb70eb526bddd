#pragma once

#include <cstddef>
#include <memory>
#include <span>
#include <utility>
#include <vector>

#include "platform/base/Reflection.h"

// The rows of one table for code that doesn't know their type: an array of them behind a plain face.
class Table {
 public:
  // A number of empty rows.
  template <class T>
  static Table Of(size_t count)
  {
    T* rows = new T[count];
    return {T::StaticType(), rows,     rows, [](void* rows) { delete[] static_cast<T*>(rows); },
            count,           sizeof(T)};
  }
  using Maker = Table (*)(size_t count);
  template <class T>
  static Table Of(std::vector<T> rows)
  {
    auto* held = new std::vector<T>(std::move(rows));
    return {
        T::StaticType(), held->data(), held, [](void* rows) { delete static_cast<std::vector<T>*>(rows); },
        held->size(),    sizeof(T)};
  }

  const TypeInfo& row() const { return *row_; }
  size_t count() const { return count_; }
  void* operator[](size_t index) const { return static_cast<char*>(rows_.get()) + index * size_; }

  // Empty when the rows are of another type.
  template <class T>
  std::span<const T> As() const
  {
    if (row_ != &T::StaticType()) return {};
    return {static_cast<const T*>(rows_.get()), count_};
  }

 private:
  Table(const TypeInfo& row, void* rows, void* owner, void (*destroy)(void*), size_t count, size_t size);

  const TypeInfo* row_;
  std::shared_ptr<void> rows_;
  size_t count_, size_;
};
