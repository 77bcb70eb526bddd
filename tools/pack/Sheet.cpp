/*
 * Turns text with tabs into rows of a type that is known only through its field descriptions. Read
 * matches the columns to fields in ReadHeader and gives each cell to ReadCell, which chooses the
 * reader by the kind of the field. Records and lists lead back into ReadCell for their parts. A
 * cell that can't be read throws BadCell, and Read turns this into a problem with line and column
 * and goes on with the next cell.
 */
#include "tools/pack/Sheet.h"

#include <stdexcept>
#include <unordered_map>

#include "platform/base/Text.h"
#include "platform/device/Files.h"

namespace {

// Has its own type so that Read catches only mistakes in cells. Other errors pass through.
struct BadCell : std::runtime_error {
  using runtime_error::runtime_error;
};

// An empty cell gives zero. The cast isn't checked, so T must be the type that the field really
// has.
template <class T>
void ReadNumber(std::string_view cell, void* value)
{
  const auto number = cell.empty() ? T() : Text::ToNumber<T>(cell);
  if (!number) throw BadCell("not a number: " + std::string(cell));
  *static_cast<T*>(value) = *number;
}

void ReadFlag(std::string_view cell, void* value)
{
  const bool isTrue = cell == "true" || cell == "1";
  if (!isTrue && !cell.empty() && cell != "false" && cell != "0") {
    throw BadCell("neither true nor false: " + std::string(cell));
  }
  *static_cast<bool*>(value) = isTrue;
}

void ReadCell(const Type& type, const std::string& cell, void* value);

// The parts fill the fields in the order of `type.fields`: for a type with two numbers, "3:5" puts
// 3 into the first and 5 into the second. No part may be left out, but it may be empty, as in
// "3:".
void ReadFields(const TypeInfo& type, const std::string& cell, void* row)
{
  const auto parts = Text::Split(cell, ":");
  if (parts.size() != type.fields.size()) {
    throw BadCell(std::to_string(type.fields.size()) + " fields wanted, with \":\" between them: " + cell);
  }
  for (size_t i = 0; i < parts.size(); i++) {
    ReadCell(*type.fields[i].type, parts[i], type.fields[i].In(row));
  }
}

void ReadCell(const Type& type, const std::string& cell, void* value)
{
  switch (type.kind) {
    case Type::Kind::Int:
      return ReadNumber<std::int32_t>(cell, value);
    case Type::Kind::Double:
      return ReadNumber<double>(cell, value);
    case Type::Kind::Bool:
      return ReadFlag(cell, value);
    case Type::Kind::Text:
      *static_cast<std::string*>(value) = cell;
      return;
    case Type::Kind::Record:
      return ReadFields(type.record(), cell, value);
    case Type::Kind::Pointer:
      // An empty cell makes no record. Otherwise `create` must come first, because its result is
      // where the fields are written.
      if (!cell.empty()) ReadFields(type.record(), cell, type.create(value));
      return;
    case Type::Kind::List: {
      if (cell.empty()) return;
      const auto entries = Text::Split(cell, ";");
      // The list gets its full length first, so that each entry has a place to be read into. For a
      // list of records, "1:2;3:4" gives two entries with two fields each.
      type.resize(value, entries.size());
      for (size_t i = 0; i < entries.size(); i++) ReadCell(type.element(), entries[i], type.at(value, i));
      return;
    }
    default:
      throw BadCell("no cell holds such a value");
  }
}

// Finds the field for each column.
std::vector<const Field*> ReadHeader(const std::string& file, const std::vector<std::string>& names,
                                     const TypeInfo& type, Problems& problems)
{
  std::vector<const Field*> fields;
  for (const std::string& name : names) {
    const Field* field = type.FindField(name);
    if (!field) problems.Add(file, 1, "there is no column " + name);
    if (field && std::find(fields.begin(), fields.end(), field) != fields.end()) {
      problems.Add(file, 1, "two columns are called " + name);
    }
    // An unknown name is kept as nullptr, so that the columns after it still match their cells.
    fields.push_back(field);
  }
  return fields;
}

}  // namespace

std::optional<Table> Sheet::Read(const std::string& file, Table::Maker make, bool isKeyed, Problems& problems)
{
  // Other files may have added problems already, so only what is added from here on counts against
  // this sheet.
  const size_t before = problems.list().size();
  const auto text = Files::Read(file);
  if (!text) problems.Add(file, 0, "can't be read");
  auto lines = Text::Split(Text::Replace(text.value_or(""), "\r\n", "\n"), "\n");
  while (!lines.empty() && lines.back().empty()) lines.pop_back();
  // An empty file is a table without rows, and needs no header.
  if (lines.empty()) return make(0);

  // The header is no row: four lines make three rows, and `lines[i]` fills `table[i - 1]`.
  const Table table = make(lines.size() - 1);
  const auto fields = ReadHeader(file, Text::Split(lines[0], "\t"), table.row(), problems);
  std::unordered_map<std::string, int> keys;
  for (size_t i = 1; i < lines.size(); i++) {
    const int line = static_cast<int>(i) + 1;
    const auto cells = Text::Split(lines[i], "\t");
    if (cells.size() > fields.size()) problems.Add(file, line, "more cells than columns");
    // `emplace` keeps the first line with a key, so a third row with the same key is also reported
    // against the first.
    const auto [earlier, isNew] = keys.emplace(cells[0], line);
    if (isKeyed && !isNew) {
      problems.Add(file, line, cells[0] + " is there already, in line " + std::to_string(earlier->second));
    }
    // A short line leaves its last fields as `make` set them. Cells beyond the last column were
    // reported above and are skipped.
    for (size_t column = 0; column < std::min(cells.size(), fields.size()); column++) {
      if (!fields[column]) continue;
      try {
        ReadCell(*fields[column]->type, cells[column], fields[column]->In(table[i - 1]));
      } catch (const BadCell& fault) {
        problems.Add(file, line, fields[column]->name + ": " + fault.what());
      }
    }
  }
  return problems.list().size() == before ? std::optional<Table>(table) : std::nullopt;
}
