/*
 * Finds the rows with a given value by binary search. The first request for a column sorts
 * pointers to the rows and keeps the result under the column's byte offset for later requests. The
 * rows themselves stay in place, so indexes into the table keep their meaning.
 */
#include "config/data/Table.h"

#include <algorithm>
#include <map>

// The values of a column in sorted order, each with its row. Rows with equal values keep their order.
template <class V>
class SortedColumn {
 public:
  SortedColumn(const Table& table, size_t offset)
  {
    for (size_t i = 0; i < table.count(); i++) rows_.push_back(table[i]);
    const auto valueOf = [=](const void* row) -> const V& {
      return *reinterpret_cast<const V*>(static_cast<const char*>(row) + offset);
    };
    std::stable_sort(rows_.begin(), rows_.end(),
                     [&](const void* a, const void* b) { return valueOf(a) < valueOf(b); });
    // Position i means the same row in both vectors. The values are copies, so a later change of a
    // row isn't noticed here.
    for (const void* row : rows_) values_.push_back(valueOf(row));
  }

  std::span<const void* const> With(const V& value) const
  {
    // With the sorted values 3, 5, 5, 8, a search for 5 gives the positions 1 to 3, so two rows; a
    // search for 4 gives an empty span.
    const auto [begin, end] = std::equal_range(values_.begin(), values_.end(), value);
    return {rows_.data() + (begin - values_.begin()), static_cast<size_t>(end - begin)};
  }

 private:
  std::vector<V> values_;
  std::vector<const void*> rows_;
};

// By the column's offset in a row.
struct Table::SortedColumns {
  std::map<size_t, SortedColumn<std::int32_t>> numbers;
  std::map<size_t, SortedColumn<std::string>> texts;
};

Table::Table(const TypeInfo& row, void* rows, void* owner, void (*destroy)(void*), size_t count, size_t size)
    : row_(&row),
      rows_(std::shared_ptr<void>(owner, destroy), rows),
      sorted_(std::make_shared<SortedColumns>()),
      count_(count),
      size_(size)
{
}

Args Table::Rows() const
{
  Args rows;
  for (size_t i = 0; i < count_; i++)
    rows.push_back(Value::OfRecord(std::shared_ptr<void>(rows_, (*this)[i]), row_->type));
  return rows;
}

std::span<const void* const> Table::With(size_t offset, std::int32_t value) const
{
  // Sorts only when the offset is new. Entries of a map don't move, so spans returned earlier stay
  // valid when other columns are added.
  return sorted_->numbers.try_emplace(offset, *this, offset).first->second.With(value);
}

std::span<const void* const> Table::With(size_t offset, const std::string& value) const
{
  return sorted_->texts.try_emplace(offset, *this, offset).first->second.With(value);
}
