#pragma once

#include <memory>

#include "config/TableRowParser.h"

namespace KelEngine::Table {

struct HeaderInfo {
  int ColumnIndex = 0;
  std::string HeaderName;
  std::string HeaderMeta;  // type and default of the column, or "" when it declares none
};

// A row of a settings table. A row type with fields of its own derives from it and reads its cells in
// `Parse`.
class TableRow : public TableRowParser {
 public:
  using Headers = OrderedMap<std::string, HeaderInfo>;

  int RowNumber = 0;  // the first row is 1
  std::shared_ptr<const Headers> HeaderInfos;
  std::vector<std::string> Values;

  virtual bool IsAutoParse() const { return false; }
  virtual void Parse(const std::vector<std::string>& /*cells*/) {}
  virtual std::string PrimaryKey() const { return Get(0); }

  const std::string& Get(int column) const;
  const std::string& Get(const std::string& column) const { return Get(Place(column)); }
  void Set(int column, std::string value);
  void Set(const std::string& column, std::string value) { Set(Place(column), std::move(value)); }
  // The cell, or "" where the line was shorter.
  std::string GetOrEmpty(size_t column) const { return column < Values.size() ? Values[column] : ""; }

 private:
  int Place(const std::string& column) const;
};

}  // namespace KelEngine::Table
