/*
 * Unpacks a file in two steps: `ReadFile` splits it into keys and the bytes of their tables, and
 * `ReadTable` turns such bytes into rows. A `Cursor` checks each read against its end and moves
 * only forward. Rows, lists and pointers call each other for nested values, guided by the type's
 * list of fields. A fault is thrown as `BadTable`, and the callers on the way out put their entry,
 * field, row or table in front of its message.
 */
#include "config/data/TableReader.h"

#include <bit>
#include <cstring>

#include "platform/base/Format.h"

// Numbers are copied from the bytes as they are, so the machine must store them in the same order
// as the files.
static_assert(std::endian::native == std::endian::little);

namespace {

constexpr std::int32_t none = -1;
constexpr std::int32_t maxCount = 64 << 20;

// Not inlined, so that the code for reading stays small and fast.
[[noreturn, gnu::noinline]] void Refuse(const char* fault, std::int64_t a, std::int64_t b = 0)
{
  throw BadTable(Format(fault, {a, b}));
}

// Reads bytes from the beginning to the end.
class Cursor {
 public:
  explicit Cursor(std::string_view bytes) : Cursor(bytes.data(), bytes.data() + bytes.size()) {}

  size_t left() const { return static_cast<size_t>(end_ - at_); }
  // Offsets count from the beginning of the cursor's part, not from the current place. Going back
  // is refused, so no byte is read for two values; going forward skips bytes, and the end itself
  // is allowed.
  void MoveTo(std::int32_t offset)
  {
    if (offset == at_ - begin_) return;  // true in nearly all cases
    if (offset < at_ - begin_ || offset > end_ - begin_) {
      Refuse("an offset leads to {0}, and {1} was read already or is the end", offset,
             offset < at_ - begin_ ? at_ - begin_ : end_ - begin_);
    }
    at_ = begin_ + offset;
  }

  // Returns a pointer to the next bytes; they aren't copied.
  const char* Take(size_t size)
  {
    // Compared before `at_` moves, so that the pointer can't pass the end.
    if (size > left()) Refuse("{0} bytes wanted, {1} left", static_cast<std::int64_t>(size), end_ - at_);
    at_ += size;
    return at_ - size;
  }
  template <class T>
  T Read()
  {
    T value;
    // Values follow each other without gaps, so their addresses may not be aligned for `T`; a cast
    // of the pointer wouldn't do.
    std::memcpy(&value, Take(sizeof value), sizeof value);
    return value;
  }
  // Reads the number of elements, each of which has at least `size` bytes. `none` means that there is no
  // list.
  std::int32_t ReadCount(size_t size)
  {
    const auto count = Read<std::int32_t>();
    if (count != none && (count < 0 || count > maxCount)) Refuse("impossible count {0}", count);
    // Checked before a caller makes room for the elements, so a damaged count can't claim much
    // more memory than the file justifies. For 10 elements of at least 8 bytes, 80 bytes must be
    // left.
    if (count > 0 && static_cast<size_t>(count) * size > left()) {
      Refuse("{0} bytes wanted, {1} left", static_cast<std::int64_t>(count) * static_cast<int>(size),
             end_ - at_);
    }
    return count;
  }
  std::optional<std::string_view> ReadBytes()
  {
    const std::int32_t length = ReadCount(1);
    if (length == none) return std::nullopt;
    return std::string_view(Take(static_cast<size_t>(length)), static_cast<size_t>(length));
  }
  // Reads a part that begins with its own length. That length includes itself. The returned cursor stands
  // after it.
  std::optional<Cursor> ReadSized()
  {
    const char* start = at_;
    const auto size = Read<std::int32_t>();
    if (size == none) return std::nullopt;
    // The length itself takes 4 bytes, and at least one more number follows it: the count of a
    // table or the last property of a row.
    if (size < 8) Refuse("impossible length {0}", size);
    // The 4 bytes of the length are read already: for a length of 20, 16 more are taken.
    Take(static_cast<size_t>(size) - sizeof size);
    // The new part begins at its length, because the offsets within it count from there.
    Cursor inner(start, at_);
    inner.at_ += sizeof size;
    return inner;
  }

 private:
  Cursor(const char* begin, const char* end) : begin_(begin), at_(begin), end_(end) {}

  const char *begin_, *at_, *end_;
};

void ReadRow(const TypeInfo& type, void* row, Cursor& cursor);
void ReadList(const Type& type, void* list, Cursor& cursor);
void ReadPointer(const Type& type, void* pointer, Cursor& cursor);

// Loading spends most of its time here, so this is inlined into the loop over a row's fields.
[[gnu::always_inline]] inline void ReadValue(const Type& type, void* value, Cursor& cursor)
{
  if (type.kind == Type::Kind::Int) {  // the most common type; this test is faster than the `switch`
    *static_cast<std::int32_t*>(value) = cursor.Read<std::int32_t>();
    return;
  }
  switch (type.kind) {
    case Type::Kind::Double:
      *static_cast<double*>(value) = cursor.Read<double>();
      return;
    case Type::Kind::Bool:
      *static_cast<bool*>(value) = cursor.Read<char>() != 0;
      return;
    case Type::Kind::Text:
      // For a missing or empty text the field keeps the value it has.
      if (const std::int32_t length = cursor.ReadCount(1); length > 0) {
        const auto size = static_cast<size_t>(length);
        static_cast<std::string*>(value)->assign(cursor.Take(size), size);
      }
      return;
    case Type::Kind::List:
      return ReadList(type, value, cursor);
    case Type::Kind::Record:
      return ReadRow(type.record(), value, cursor);
    case Type::Kind::Pointer:
      return ReadPointer(type, value, cursor);
    default:
      Refuse("no table holds such a value", 0);
  }
}

void ReadList(const Type& type, void* list, Cursor& cursor)
{
  const std::int32_t count = cursor.ReadCount(4);  // every entry has at least 4 bytes
  if (count <= 0) return;
  const Type& element = type.element();
  type.resize(list, static_cast<size_t>(count));
  // Asked for after `resize`, which may move the entries.
  auto* entry = static_cast<char*>(type.at(list, 0));
  // Numbers are packed just as they lie in memory, so one copy replaces the loop. `ReadCount` made
  // sure of only 4 bytes an entry; `Take` checks the full size, such as 24 bytes for 3 doubles.
  if (element.kind == Type::Kind::Int || element.kind == Type::Kind::Double) {
    const size_t size = static_cast<size_t>(count) * element.size;
    std::memcpy(entry, cursor.Take(size), size);
    return;
  }
  std::int32_t number = 0;
  try {
    for (; number < count; number++, entry += element.size) ReadValue(element, entry, cursor);
  } catch (const BadTable& fault) {
    throw BadTable(Format("entry {0}, {1}", {number + 1, fault.what()}));
  }
}

void ReadPointer(const Type& type, void* pointer, Cursor& cursor)
{
  // Looks at the length on a copy. If there is a row, the real cursor must still stand before that
  // length, as `ReadRow` reads it again.
  Cursor ahead = cursor;
  if (ahead.Read<std::int32_t>() == none) {
    cursor = ahead;
  } else {
    ReadRow(type.record(), type.create(pointer), cursor);
  }
}

// Fills a row that already holds its defaults. A row without a value, a field with the offset 0
// and fields beyond the last packed property are left as they are.
void ReadRow(const TypeInfo& type, void* row, Cursor& cursor)
{
  auto values = cursor.ReadSized();
  if (!values) return;
  const auto last = values->Read<std::int32_t>();
  // There are `last` + 1 offsets. With 16 bytes left, 3 is the highest number allowed, as its 4
  // offsets fill them.
  if (last < 0 || static_cast<size_t>(last) >= values->left() / 4) {
    Refuse("impossible number of properties {0}", last);
  }
  const char* offsets = values->Take(4 * (static_cast<size_t>(last) + 1));
  const Field* field = type.fields.data();
  // Properties beyond the known fields aren't looked at. The outer cursor already stands after the
  // whole row, so they need no skipping, and bytes left over here are no fault.
  const Field* end = field + std::min(static_cast<size_t>(last), type.fields.size());
  try {
    for (; field != end; field++) {
      std::int32_t offset;
      // Moves on before reading, which passes over the unused first offset.
      std::memcpy(&offset, offsets += 4, sizeof offset);
      if (offset == 0) continue;
      values->MoveTo(offset);
      ReadValue(*field->type, field->In(row), *values);
    }
  } catch (const BadTable& fault) {
    // The names add up from the inside out, as in "row 3, prices, entry 2, impossible count -7".
    throw BadTable(field->name + ", " + fault.what());
  }
}

// Bytes after the last entry mean that the count is damaged.
void RefuseRest(const Cursor& cursor)
{
  if (cursor.left() > 0) Refuse("{0} bytes too many", static_cast<std::int64_t>(cursor.left()));
}

}  // namespace

// The keys are copied, but the tables are views into `bytes`, which must outlive them. A table
// with the length -1 is kept as an entry without bytes.
std::vector<TableReader::Entry> TableReader::ReadFile(std::string_view bytes)
{
  Cursor cursor(bytes);
  std::vector<Entry> entries;
  // Each table has at least two lengths of 4 bytes, one for its key and one for its content.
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
  RefuseRest(cursor);
  return entries;
}

std::optional<Table> TableReader::ReadTable(Table::Maker make, std::string_view bytes)
{
  Cursor all(bytes);
  auto rows = all.ReadSized();
  if (!rows) return std::nullopt;
  RefuseRest(all);
  // A row needs at least 8 bytes: 4 for its offset and 4 for its own length. A count of -1 is read
  // as no rows.
  const auto count = static_cast<size_t>(std::max(rows->ReadCount(8), 0));
  // Two cursors run through the table: this one stays in the list of offsets while `rows` goes on
  // to the rows behind it.
  Cursor offsets = *rows;
  rows->Take(4 * count);
  const Table table = make(count);
  for (size_t i = 0; i < count; i++) {
    try {
      // Counted from the table's length. With two rows, the first usually stands at 16: 4 for the
      // length, 4 for the count and 8 for the offsets.
      rows->MoveTo(offsets.Read<std::int32_t>());
      ReadRow(table.row(), table[i], *rows);
    } catch (const BadTable& fault) {
      throw BadTable(Format("row {0}, {1}", {static_cast<std::int64_t>(i) + 1, fault.what()}));
    }
  }
  RefuseRest(*rows);
  return table;
}
