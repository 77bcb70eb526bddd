#include "config/TableRow.h"

#include "platform/base/Format.h"

namespace KelEngine::Table {

const std::string& TableRow::Get(int column) const
{
  if (column < 0 || static_cast<size_t>(column) >= Values.size()) {
    throw TableError(Format("Overflow index `{0}`", {column}));
  }
  return Values[static_cast<size_t>(column)];
}

void TableRow::Set(int column, std::string value)
{
  Get(column);
  Values[static_cast<size_t>(column)] = std::move(value);
}

int TableRow::Place(const std::string& column) const
{
  const HeaderInfo* header = HeaderInfos ? HeaderInfos->Get(column) : nullptr;
  if (!header) throw TableError("not found header: " + column);
  return header->ColumnIndex;
}

}  // namespace KelEngine::Table
