#include "config/data/TableReader.h"

#include <bit>
#include <cstring>

#include "platform/base/Format.h"

static_assert(std::endian::native == std::endian::little);

namespace {

constexpr std::int32_t none = -1;
constexpr std::int32_t maxCount = 64 << 20;

// Goes through bytes from front to back.
class Cursor {
 public:
  explicit Cursor(std::string_view bytes) : bytes_(bytes) {}

  size_t left() const { return bytes_.size() - at_; }
  size_t at() const { return at_; }
  void MoveTo(std::int32_t offset)
  {
    if (offset < 0 || static_cast<size_t>(offset) < at_ || static_cast<size_t>(offset) > bytes_.size()) {
      throw BadTable(Format("offset {0} outside {1} to {2}", {offset, static_cast<std::int64_t>(at_),
                                                              static_cast<std::int64_t>(bytes_.size())}));
    }
    at_ = static_cast<size_t>(offset);
  }

  void Read(void* to, size_t size)
  {
    if (size > left()) Fail(static_cast<std::int64_t>(size));
    std::memcpy(to, bytes_.data() + at_, size);
    at_ += size;
  }
  std::int32_t ReadInt()
  {
    std::int32_t value;
    Read(&value, sizeof value);
    return value;
  }
  // A number of things of which each takes at least `size` bytes; `none` for no list.
  std::int32_t ReadCount(size_t size)
  {
    const std::int32_t count = ReadInt();
    if (count == none) return none;
    if (count < 0 || count > maxCount) throw BadTable(Format("impossible count {0}", {count}));
    if (count * size > left()) Fail(static_cast<std::int64_t>(count * size));
    return count;
  }
  std::optional<std::string_view> ReadBytes()
  {
    const std::int32_t length = ReadCount(1);
    if (length == none) return std::nullopt;
    at_ += static_cast<size_t>(length);
    return bytes_.substr(at_ - static_cast<size_t>(length), static_cast<size_t>(length));
  }
  // What begins with its own length, that included; the cursor of such a thing stands after its length.
  std::optional<Cursor> ReadSized()
  {
    const size_t start = at_;
    const std::int32_t size = ReadInt();
    if (size == none) return std::nullopt;
    if (size < 8) throw BadTable(Format("impossible length {0}", {size}));
    if (static_cast<size_t>(size) > bytes_.size() - start) Fail(size);
    at_ = start + static_cast<size_t>(size);
    Cursor inner(bytes_.substr(start, static_cast<size_t>(size)));
    inner.at_ = sizeof size;
    return inner;
  }

 private:
  [[noreturn]] void Fail(std::int64_t wanted) const
  {
    throw BadTable(Format("{0} bytes wanted, {1} left", {wanted, static_cast<std::int64_t>(left())}));
  }

  std::string_view bytes_;
  size_t at_ = 0;
};

void ReadRow(const TypeInfo& type, void* row, Cursor& cursor);

size_t LeastSize(const Type& type)
{
  switch (type.kind) {
    case Type::Kind::Bool:
      return 1;
    case Type::Kind::Double:
      return 8;
    default:
      return 4;
  }
}

void ReadValue(const Type& type, void* value, Cursor& cursor);

void ReadList(const Type& type, void* list, Cursor& cursor)
{
  const Type& element = type.element();
  const std::int32_t count = cursor.ReadCount(LeastSize(element));
  if (count <= 0) return;
  type.resize(list, static_cast<size_t>(count));
  auto* entry = static_cast<char*>(type.at(list, 0));
  if (element.kind == Type::Kind::Int || element.kind == Type::Kind::Double) {
    return cursor.Read(entry, static_cast<size_t>(count) * element.size);
  }
  for (std::int32_t i = 0; i < count; i++, entry += element.size) {
    try {
      ReadValue(element, entry, cursor);
    } catch (const BadTable& fault) {
      throw BadTable(Format("entry {0}, {1}", {i + 1, fault.what()}));
    }
  }
}

void ReadValue(const Type& type, void* value, Cursor& cursor)
{
  switch (type.kind) {
    case Type::Kind::Int:
      return cursor.Read(value, sizeof(std::int32_t));
    case Type::Kind::Double:
      return cursor.Read(value, sizeof(double));
    case Type::Kind::Bool: {
      char flag;
      cursor.Read(&flag, 1);
      *static_cast<bool*>(value) = flag != 0;
      return;
    }
    case Type::Kind::Text:
      if (const auto text = cursor.ReadBytes()) *static_cast<std::string*>(value) = *text;
      return;
    case Type::Kind::List:
      return ReadList(type, value, cursor);
    case Type::Kind::Record:
      return ReadRow(type.record(), value, cursor);
    case Type::Kind::Pointer: {
      Cursor ahead = cursor;
      if (ahead.ReadInt() == none) {
        cursor = ahead;
      } else {
        ReadRow(type.record(), type.create(value), cursor);
      }
      return;
    }
    default:
      throw BadTable("no table holds such a value");
  }
}

void ReadRow(const TypeInfo& type, void* row, Cursor& cursor)
{
  auto values = cursor.ReadSized();
  if (!values) return;
  const std::int32_t last = values->ReadInt();
  if (last < 0 || static_cast<size_t>(last) >= values->left() / 4) {
    throw BadTable(Format("impossible number of properties {0}", {last}));
  }
  Cursor offsets = *values;
  offsets.ReadInt();
  values->MoveTo(8 + 4 * (last + 1));
  const size_t count = std::min(static_cast<size_t>(last), type.fields.size());
  for (size_t i = 0; i < count; i++) {
    const Field& field = type.fields[i];
    try {
      const std::int32_t offset = offsets.ReadInt();
      if (offset == 0) continue;
      values->MoveTo(offset);
      ReadValue(*field.type, field.In(row), *values);
    } catch (const BadTable& fault) {
      throw BadTable(field.name + ", " + fault.what());
    }
  }
}

}  // namespace

std::vector<TableReader::Entry> TableReader::ReadFile(std::string_view bytes)
{
  Cursor cursor(bytes);
  std::vector<Entry> entries;
  const std::int32_t count = cursor.ReadCount(8);
  for (std::int32_t i = 0; i < count; i++) {
    try {
      const auto key = cursor.ReadBytes();
      if (!key) throw BadTable("no key");
      entries.emplace_back(*key, cursor.ReadBytes());
    } catch (const BadTable& fault) {
      throw BadTable(Format("table {0}, {1}", {i + 1, fault.what()}));
    }
  }
  return entries;
}

std::optional<Table> TableReader::ReadTable(Table::Maker make, std::string_view bytes)
{
  Cursor all(bytes);
  auto rows = all.ReadSized();
  if (!rows) return std::nullopt;
  if (all.left() > 0) {
    throw BadTable(Format("{0} bytes too many", {static_cast<std::int64_t>(all.left())}));
  }
  const std::int32_t count = std::max(rows->ReadCount(8), 0);
  Cursor offsets = *rows;
  rows->MoveTo(8 + 4 * count);
  const Table table = make(static_cast<size_t>(count));
  for (std::int32_t i = 0; i < count; i++) {
    try {
      rows->MoveTo(offsets.ReadInt());
      ReadRow(table.row(), table[static_cast<size_t>(i)], *rows);
    } catch (const BadTable& fault) {
      throw BadTable(Format("row {0}, {1}", {i + 1, fault.what()}));
    }
  }
  return table;
}
