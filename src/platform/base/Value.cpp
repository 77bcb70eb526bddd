/*
 * Implements the storage of `Value` and what depends on the stored type: its kind, comparison,
 * text and calls. The code for the variant and the common lists is compiled here once, for all
 * files that include the header. `kind` is the base of the rest: the other methods choose by it
 * and then read the storage with the matching `Get`, which mustn't be null at that point.
 */
#include "platform/base/Value.h"

#include <charconv>

template class std::vector<Value>;
template class std::vector<int>;
template class std::vector<std::string>;

namespace {

template <class T>
std::string NumberText(T number)
{
  // Enough for the longest number: a 64-bit int needs at most 20 characters and the shortest form
  // of a double about 24.
  char text[64];
  const auto end = std::to_chars(text, text + sizeof text, number).ptr;
  return std::string(text, end);
}

}  // namespace

void* Value::RecordHandle::As(std::type_index wanted) const
{
  if (type == wanted) return record;
  // The exact type needs no help. Bases are only found once `findBase` is set, and never for a
  // null record.
  return findBase && record ? findBase(*this, wanted) : nullptr;
}

Value::Storage::Storage() = default;
Value::Storage::Storage(const Storage& other) = default;
Value::Storage::Storage(Storage&& other) noexcept = default;
Value::Storage& Value::Storage::operator=(const Storage& other) = default;
Value::Storage& Value::Storage::operator=(Storage&& other) noexcept = default;
Value::Storage::~Storage() = default;

template <class T>
Value::Storage::Storage(T held) : held_(std::move(held))
{
}

template <class T>
const T* Value::Storage::Get() const
{
  return std::get_if<T>(&held_);
}

// The templates are defined only in this file, so each type of the variant needs its line below.
// Without it, files that store or read that type don't link.
#define HELD(...)                                     \
  template Value::Storage::Storage(__VA_ARGS__ held); \
  template const __VA_ARGS__* Value::Storage::Get() const;
HELD(std::monostate)
HELD(bool)
HELD(std::int32_t)
HELD(std::int64_t)
HELD(float)
HELD(double)
HELD(std::string)
HELD(Vec4)
HELD(std::shared_ptr<Args>)
HELD(Value::RecordHandle)
HELD(Ref<Tracked>)
HELD(Value::CallbackHandle)
#undef HELD

Value Value::OfRecord(std::shared_ptr<void> record, std::type_index type)
{
  // Read before the move, which leaves `record` empty.
  void* address = record.get();
  return OfRecord({std::move(record), address, type});
}

Value Value::OfRecord(RecordHandle handle)
{
  Value value;
  value.storage_ = std::move(handle);
  return value;
}

Value::Kind Value::kind() const
{
  // In the order of the types in the variant; both must change together. `Json` isn't listed, as
  // it is a record with a flag.
  static constexpr Kind kinds[] = {Kind::None,  Kind::Bool,   Kind::Int,   Kind::Long,
                                   Kind::Float, Kind::Double, Kind::Text,  Kind::Vector,
                                   Kind::List,  Kind::Record, Kind::Thing, Kind::Callback};
  const Kind kind = kinds[storage_.index()];
  // A reference can lose its object at any time, so the kind of the same value can change to none.
  if (kind == Kind::Thing && !*Get<Ref<Tracked>>()) return Kind::None;
  if (kind == Kind::Record && Get<RecordHandle>()->isJson) return Kind::Json;
  return kind;
}

bool Value::IsSame(const Value& other) const
{
  // Only used after the kinds were found equal, so `other` holds a `T` too.
  const auto same = [&]<class T>(const T* held) { return *held == *other.Get<T>(); };
  if (kind() != other.kind()) return false;
  switch (kind()) {
    case Kind::None:
      return true;
    case Kind::Bool:
      return same(Get<bool>());
    case Kind::Vector: {
      const Vec4 &a = *Get<Vec4>(), &b = *other.Get<Vec4>();
      return a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w;
    }
    case Kind::List:
      return same(Get<std::shared_ptr<Args>>());
    case Kind::Json:
    case Kind::Record:
      // Only addresses are compared, not the owners or the types in the handles.
      return Get<RecordHandle>()->record == other.Get<RecordHandle>()->record;
    case Kind::Thing:
      return same(Get<Ref<Tracked>>());
    case Kind::Callback:
      return Get<CallbackHandle>()->callback == other.Get<CallbackHandle>()->callback;
    default:
      // Numbers and texts. The kinds are equal here, so an int 1 and a 64-bit 1 were already told
      // apart. Comparing as text makes 0.0 and -0.0 different.
      return ToText() == other.ToText();
  }
}

std::string Value::ToText() const
{
  switch (kind()) {
    case Kind::Int:
      return NumberText(*Get<std::int32_t>());
    case Kind::Long:
      return NumberText(*Get<std::int64_t>());
    case Kind::Float:
      return NumberText(*Get<float>());
    case Kind::Double:
      return NumberText(*Get<double>());
    case Kind::Text:
      return *Get<std::string>();
    default:
      return "";
  }
}

Value Value::Call(const Args& arguments) const
{
  const auto* handle = Get<CallbackHandle>();
  // `call` was stored together with this callback and knows its real class.
  return handle ? handle->call(*handle->callback, arguments) : Value();
}
