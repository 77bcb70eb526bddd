#pragma once

#include <cstddef>
#include <iterator>
#include <memory>
#include <vector>

#include "platform/base/Reflection.h"

// The rows of one table, in order, for code that doesn't know their type. They keep their place in memory.
class Table {
 public:
  explicit Table(const TypeInfo& row) : row_(row) {}
  ~Table()
  {
    for (void* row : rows_) row_.destroy(row);
  }
  Table(const Table&) = delete;
  Table& operator=(const Table&) = delete;

  const TypeInfo& row() const { return row_; }
  const std::vector<void*>& rows() const { return rows_; }
  void Reserve(size_t count) { rows_.reserve(count); }
  void* Add()
  {
    rows_.push_back(nullptr);
    return rows_.back() = row_.make();
  }
  template <class T>
  T& Add()
  {
    return *static_cast<T*>(Add());
  }

 private:
  const TypeInfo& row_;
  std::vector<void*> rows_;
};

// The same table for code that does: a list of `const T*`. It is false when there is no such table.
//   for (const auto* level : ConfigManager::FindTable<Module_profile_levelConfig>()) ...
template <class T>
class Rows {
 public:
  class iterator {
   public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = const T*;
    using difference_type = std::ptrdiff_t;
    using pointer = const value_type*;
    using reference = value_type;

    iterator() = default;
    explicit iterator(void* const* at) : at_(at) {}
    const T* operator*() const { return static_cast<const T*>(*at_); }
    iterator& operator++()
    {
      at_++;
      return *this;
    }
    iterator operator++(int) { return iterator(at_++); }
    bool operator==(const iterator&) const = default;

   private:
    void* const* at_ = nullptr;
  };

  Rows() = default;
  explicit Rows(const Table* table) : rows_(table ? &table->rows() : nullptr) {}

  explicit operator bool() const { return rows_ != nullptr; }
  size_t size() const { return rows_ ? rows_->size() : 0; }
  bool empty() const { return size() == 0; }
  const T* operator[](size_t index) const { return static_cast<const T*>((*rows_)[index]); }
  iterator begin() const { return iterator(rows_ ? rows_->data() : nullptr); }
  iterator end() const { return iterator(rows_ ? rows_->data() + rows_->size() : nullptr); }

 private:
  const std::vector<void*>* rows_ = nullptr;
};
