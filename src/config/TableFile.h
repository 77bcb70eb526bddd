/*
 * Parses a settings text once, in the constructor, and then answers by row number or by key. Parse
 * cuts the text into lines, reads the columns from the first two and hands each further line to
 * AddRow, where the row type T parses its cells. The list and the key map share the same row
 * objects, and the rows share one set of headers. Missing lines, missing rows and duplicate keys
 * go through Report, which itself throws only if no handler is set, so callers that use a handler
 * must expect null rows.
 */
#pragma once

#include <functional>
#include <unordered_map>

#include "config/TableRow.h"
#include "platform/base/Enum.h"
#include "platform/device/Files.h"

namespace KelEngine::Table {

ENUM(TableFileExceptionType, DuplicatedKey, HeadLineNull, MetaLineNull, NotFoundHeader, NotFoundGetMethod,
     NotFoundPrimaryKey, NotFoundRow)
using TableFileExceptionHandler =
    std::function<void(TableFileExceptionType type, const std::vector<std::string>& arguments)>;

struct KTabFileDef {
  static constexpr char Separators = '\t';
};

struct TableFileConfig {
  std::string Content;
  char Separators = KTabFileDef::Separators;
  // Can be called while the table is still being constructed, as parsing happens there.
  TableFileExceptionHandler OnExceptionEvent;
};

struct TableFileStaticConfig {
  // Shared by tables of every row type. It is looked up at each report, so it also serves tables
  // made before it was set.
  static inline TableFileExceptionHandler GlobalExceptionEvent;
};

// The lines of a settings text, cut into cells.
struct TableLines {
  static std::vector<std::vector<std::string>> Split(std::string_view text, char separator);
};

// A settings table: a text with tabs between its cells. Its first line names the columns, the second line
// gives their types. The first cell of a row is its key. Problems go to the handlers; without a handler it
// throws.
template <class T = TableRow>
class TableFile {
 public:
  TableFile() = default;
  explicit TableFile(TableFileConfig config) : config_(std::move(config)) { Parse(); }
  explicit TableFile(std::string content) : TableFile(TableFileConfig{std::move(content), '\t', {}}) {}
  static std::shared_ptr<TableFile> LoadFromString(std::string content)
  {
    return std::make_shared<TableFile>(std::move(content));
  }
  static std::shared_ptr<TableFile> LoadFromFile(const std::string& path)
  {
    auto content = Files::Read(path);
    if (!content) throw TableError("can't read " + path);
    return LoadFromString(std::move(*content));
  }

  // For a missing row it reports a problem and returns none.
  std::shared_ptr<T> GetRow(int number) const
  {
    // Rows count from 1 and leave out the two header lines: GetRow(1) is the third line of the
    // text.
    if (number >= 1 && number <= GetRowCount()) return rows_[static_cast<size_t>(number) - 1];
    Report(TableFileExceptionType::NotFoundRow, std::to_string(number));
    return nullptr;
  }
  int GetRowCount() const { return static_cast<int>(rows_.size()); }
  int GetHeight() const { return GetRowCount(); }
  int GetColumnCount() const { return columns_; }
  int GetWidth() const { return columns_; }
  bool HasColumn(const std::string& name) const { return headers_ && headers_->contains(name); }
  std::vector<std::string> HeaderNames() const
  {
    std::vector<std::string> names;
    if (headers_) {
      for (const auto& [name, header] : *headers_) names.push_back(name);
    }
    return names;
  }

  bool HasPrimaryKey(const std::string& key) const { return keys_.contains(key); }
  std::shared_ptr<T> FindByPrimaryKey(const std::string& key, bool throwError) const
  {
    const auto row = keys_.find(key);
    if (row != keys_.end()) return row->second;
    // Even with `throwError` the result can be null, when a handler takes the report and returns.
    if (throwError) Report(TableFileExceptionType::NotFoundPrimaryKey, key);
    return nullptr;
  }
  std::shared_ptr<T> GetByPrimaryKey(const std::string& key) const { return FindByPrimaryKey(key, true); }
  const std::vector<std::shared_ptr<T>>& GetAll() const { return rows_; }

  // The handler in the config goes too. Rows that callers still hold stay alive, as they are
  // shared.
  void Dispose() { *this = TableFile(); }
  void Close() { Dispose(); }

 private:
  void Parse()
  {
    // Empty content gives a table without columns or rows and reports nothing.
    if (config_.Content.empty()) return;
    auto lines = TableLines::Split(config_.Content, config_.Separators);
    // Content that is only the mark at the start leaves no lines. A lone line break makes one
    // empty line, so that case reports MetaLineNull instead.
    if (lines.empty()) return Report(TableFileExceptionType::HeadLineNull);
    if (lines.size() == 1) return Report(TableFileExceptionType::MetaLineNull);
    ReadHeaders(lines[0], lines[1]);
    for (size_t i = 2; i < lines.size(); i++) AddRow(std::move(lines[i]));
    // The cells hold their own copies, so the whole text isn't needed any more.
    config_.Content.clear();
  }

  void ReadHeaders(const std::vector<std::string>& names, const std::vector<std::string>& declarations)
  {
    // Fewer declarations are fine: with three names and two declarations the third column gets an
    // empty type.
    if (declarations.size() > names.size()) throw TableError("more declarations than columns");
    auto headers = std::make_shared<TableRow::Headers>();
    for (size_t i = 0; i < names.size(); i++) {
      (*headers)[names[i]] = {static_cast<int>(i), names[i], i < declarations.size() ? declarations[i] : ""};
    }
    headers_ = std::move(headers);
    columns_ = static_cast<int>(names.size());
  }

  void AddRow(std::vector<std::string> cells)
  {
    auto row = std::make_shared<T>();
    // Number, headers and cells are set before Parse, so that a row type can use them there. Its
    // key is asked for only afterwards.
    row->RowNumber = GetRowCount() + 1;
    row->HeaderInfos = headers_;
    row->Values = std::move(cells);
    row->Parse(row->Values);
    // `emplace` keeps the first row of a key. If a handler lets a duplicate pass, the list gets
    // that first row again and the new one is dropped: with the keys a, b, a, GetRow(3) is the
    // same object as GetRow(1).
    const auto [earlier, isNew] = keys_.emplace(row->PrimaryKey(), row);
    if (!isNew) Report(TableFileExceptionType::DuplicatedKey, earlier->first);
    rows_.push_back(earlier->second);
  }

  void Report(TableFileExceptionType type, const std::string& argument = "") const
  {
    std::vector<std::string> arguments;
    // An empty argument is left out, so handlers must check the size of the list before they read
    // from it.
    if (!argument.empty()) arguments.push_back(argument);
    const auto& global = TableFileStaticConfig::GlobalExceptionEvent;
    // Both handlers hear of the problem, the global one first.
    if (global) global(type, arguments);
    if (config_.OnExceptionEvent) config_.OnExceptionEvent(type, arguments);
    if (!global && !config_.OnExceptionEvent) throw TableError(EnumName(type) + " - " + argument);
  }

  TableFileConfig config_;
  // Empty until the header lines are read, so HasColumn and HeaderNames test it first.
  std::shared_ptr<const TableRow::Headers> headers_;
  int columns_ = 0;
  std::vector<std::shared_ptr<T>> rows_;
  std::unordered_map<std::string, std::shared_ptr<T>> keys_;
};

}  // namespace KelEngine::Table
