#include "platform/base/Value.h"

#include <charconv>

namespace {

template <class T>
std::string NumberText(T number)
{
  char text[64];
  const auto end = std::to_chars(text, text + sizeof text, number).ptr;
  return std::string(text, end);
}

}  // namespace

Value::Value() = default;
Value::Value(const Value& other) = default;
Value::Value(Value&& other) noexcept = default;
Value& Value::operator=(const Value& other) = default;
Value& Value::operator=(Value&& other) noexcept = default;
Value::~Value() = default;

Value Value::OfRecord(std::shared_ptr<void> record, std::type_index type)
{
  Value value;
  void* address = record.get();
  value.storage_ = RecordHandle{std::move(record), address, type};
  return value;
}

Value::Kind Value::kind() const
{
  static constexpr Kind kinds[] = {Kind::None,  Kind::Bool,   Kind::Int,   Kind::Long,
                                   Kind::Float, Kind::Double, Kind::Text,  Kind::Vector,
                                   Kind::List,  Kind::Record, Kind::Thing, Kind::Callback};
  const Kind kind = kinds[storage_.index()];
  if (kind == Kind::Thing && !std::get<Ref<Tracked>>(storage_)) return Kind::None;
  if (kind == Kind::Record && std::get<RecordHandle>(storage_).isJson) return Kind::Json;
  return kind;
}

std::string Value::ToText() const
{
  switch (kind()) {
    case Kind::Int:
      return NumberText(std::get<std::int32_t>(storage_));
    case Kind::Long:
      return NumberText(std::get<std::int64_t>(storage_));
    case Kind::Float:
      return NumberText(std::get<float>(storage_));
    case Kind::Double:
      return NumberText(std::get<double>(storage_));
    case Kind::Text:
      return std::get<std::string>(storage_);
    default:
      return "";
  }
}

Value Value::Call(const Args& arguments) const
{
  const auto* handle = Get<CallbackHandle>();
  return handle ? handle->call(*handle->callback, arguments) : Value();
}
