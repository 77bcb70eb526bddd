/*
 * Packs rows by appending to one string. Lengths and offsets are known only after the values are
 * written, so `AppendRow` and `WriteTable` first leave room for them and fill it in afterwards.
 * Values inside a row go through `AppendValue`, which calls `AppendRow` again for nested rows. The
 * result of `WriteTable` is what `WriteFile` expects as the bytes of a table.
 */
#include "config/data/TableWriter.h"

#include <bit>
#include <cstring>
#include <stdexcept>

static_assert(std::endian::native == std::endian::little);

namespace {

constexpr std::int32_t missing = -1;

// Sizes and offsets are stored in 4 bytes with a sign, so anything above `INT32_MAX` is refused,
// not cut off.
std::int32_t Whole(size_t size)
{
  if (size > INT32_MAX) throw std::length_error("too much for one table");
  return static_cast<std::int32_t>(size);
}

void Append(std::string& out, const void* value, size_t size)
{
  out.append(static_cast<const char*>(value), size);
}
void AppendInt(std::string& out, std::int32_t value)
{
  Append(out, &value, sizeof value);
}
void AppendText(std::string& out, const std::string& text)
{
  AppendInt(out, Whole(text.size()));
  out += text;
}
// Takes a position, not a pointer, since `out` may move in memory while it grows.
void SetInt(std::string& out, size_t at, std::int32_t value)
{
  std::memcpy(out.data() + at, &value, sizeof value);
}

void AppendRow(std::string& out, const TypeInfo& type, const void* row);

void AppendValue(std::string& out, const Type& type, const void* value)
{
  switch (type.kind) {
    case Type::Kind::Int:
    case Type::Kind::Double:
      return Append(out, value, type.size);
    case Type::Kind::Bool:
      out += *static_cast<const bool*>(value) ? '\1' : '\0';
      return;
    case Type::Kind::Text:
      return AppendText(out, *static_cast<const std::string*>(value));
    case Type::Kind::List: {
      const size_t count = type.count(value);
      AppendInt(out, Whole(count));
      for (size_t i = 0; i < count; i++) {
        // `at` wants a pointer that isn't const; the entry is only read.
        AppendValue(out, type.element(), type.at(const_cast<void*>(value), i));
      }
      return;
    }
    case Type::Kind::Record:
      return AppendRow(out, type.record(), value);
    case Type::Kind::Pointer:
      if (const void* row = type.target(value)) return AppendRow(out, type.record(), row);
      // Stands where a row would have its length, which is how the reader tells the two apart.
      return AppendInt(out, missing);
    default:
      throw std::logic_error("no table holds such a value");
  }
}

void AppendRow(std::string& out, const TypeInfo& type, const void* row)
{
  const size_t start = out.size(), count = type.fields.size();
  // Room for the length, the last property and one offset more than there are fields. `resize`
  // fills it with zeros, and the unused first offset stays 0.
  out.resize(start + 8 + 4 * (count + 1));
  for (size_t i = 0; i < count; i++) {
    // Counts from the start of this row, also when it is nested. With two fields the first value
    // stands at 20: 8 bytes, then three offsets. So no written offset is 0, which would mean a
    // missing value.
    SetInt(out, start + 8 + 4 * (i + 1), Whole(out.size() - start));
    AppendValue(out, *type.fields[i].type, type.fields[i].In(row));
  }
  SetInt(out, start, Whole(out.size() - start));
  SetInt(out, start + 4, Whole(count));
}

}  // namespace

std::string TableWriter::WriteFile(const std::vector<std::pair<std::string, std::string>>& tables)
{
  std::string out;
  AppendInt(out, Whole(tables.size()));
  for (const auto& [key, bytes] : tables) {
    AppendText(out, key);
    AppendText(out, bytes);
  }
  return out;
}

std::string TableWriter::WriteTable(const std::optional<Table>& table)
{
  std::string out;
  // No table and a table without rows differ: the first becomes the single number -1, the second a
  // length of 8 and a count of 0.
  if (!table) {
    AppendInt(out, missing);
    return out;
  }
  const size_t count = table->count();
  out.resize(8 + 4 * count);
  for (size_t i = 0; i < count; i++) {
    // The row is appended next, so the present end of `out` is its offset.
    SetInt(out, 8 + 4 * i, Whole(out.size()));
    AppendRow(out, table->row(), (*table)[i]);
  }
  SetInt(out, 0, Whole(out.size()));
  SetInt(out, 4, Whole(count));
  return out;
}
