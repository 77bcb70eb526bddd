#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "platform/base/Reflection.h"

// The rows of one table, for code that doesn't know the row type.
class Table {
 public:
  // Makes a table with `count` empty rows.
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
  // For scripts. Each row keeps all of them alive, as the table may be loaded again.
  Args Rows() const;

  // Empty when the rows have another type.
  template <class T>
  std::span<const T> As() const
  {
    if (row_ != &T::StaticType()) return {};
    return {static_cast<const T*>(rows_.get()), count_};
  }

  // The rows with this value in the column, in the order of the table. The first call sorts the column.
  template <class T, class V>
  std::span<const void* const> With(V T::*column, const std::type_identity_t<V>& value) const
  {
    static_assert(!std::is_same_v<V, bool>, "such a column is not sorted: look through the rows");
    const auto rows = As<T>();
    if (rows.empty()) return {};
    const auto* first = reinterpret_cast<const char*>(&(rows.front().*column));
    return With(static_cast<size_t>(first - reinterpret_cast<const char*>(rows.data())), value);
  }

 private:
  struct SortedColumns;

  std::span<const void* const> With(size_t offset, std::int32_t value) const;
  std::span<const void* const> With(size_t offset, const std::string& value) const;

  Table(const TypeInfo& row, void* rows, void* owner, void (*destroy)(void*), size_t count, size_t size);

  const TypeInfo* row_;
  std::shared_ptr<void> rows_;
  std::shared_ptr<SortedColumns> sorted_;  // shared by copies of the table, like the rows
  size_t count_, size_;
};
