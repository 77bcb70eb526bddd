/*
 * Walks a type description and a JSON value side by side, turning one into the other. `Read` and
 * `Write` choose by the kind of the type; records, lists and maps go through helpers that call
 * them again for each part, so nesting is followed by recursion. A second `Write` starts from a
 * `Value`, which carries its own kind, and goes over to the described types when it meets a
 * record. Reading changes the target in place and reports a mismatch by an exception, to which the
 * callers add names on the way out.
 */
#include "platform/base/RecordJson.h"

#include "platform/base/Reflection.h"
#include "platform/base/Text.h"

namespace {

using Kind = Type::Kind;

// The text "12" gives 12 and an empty text 0, while "1.5", 1.5 and null fail. The last line relies
// on `Fail` not returning.
std::int64_t WholeNumber(const Json& json)
{
  if (json.isWhole()) return json.whole();
  if (!json.isText()) json.Fail("a whole number");
  const std::string& text = json.text();
  if (text.empty()) return 0;
  const auto number = Text::ToNumber<std::int64_t>(text);
  if (!number) json.Fail("a whole number");
  return *number;
}

// 0, "0" and an empty text are false, other whole numbers true. Whatever is neither whole nor text
// is left to `flag`.
bool FlagOf(const Json& json)
{
  return json.isWhole() || json.isText() ? WholeNumber(json) != 0 : json.flag();
}

// Fractions take the text form of `Value`, so they read the same as elsewhere in the program.
// Flags, lists and objects become their JSON.
std::string TextOf(const Json& json)
{
  if (json.isNone()) return "";
  if (json.isText()) return json.text();
  if (json.isNumber() && !json.isWhole()) return Value(json.number()).ToText();
  return json.ToText();
}

bool IsEmptyList(const Json& json)
{
  return json.isList() && json.size() == 0;
}

// A property has no place in the record: it is read into a value of its own, and set by its call.
void ReadField(const Json& json, const Field& field, void* record)
{
  if (!field.isProperty()) return RecordJson::Read(json, *field.type, field.In(record));
  // The value starts fresh, not from what the property holds now. Members missing in the JSON
  // therefore get what `make` gives them, and the setter runs only after the whole value was read.
  const auto value = field.type->make();
  RecordJson::Read(json, *field.type, value.get());
  field.write(record, value.get());
}

Json WriteField(const Field& field, const void* record)
{
  if (!field.isProperty()) return RecordJson::Write(*field.type, field.In(record));
  const auto value = field.type->make();
  field.read(record, value.get());
  return RecordJson::Write(*field.type, value.get());
}

void ReadRecord(const Json& json, const TypeInfo& record, void* value)
{
  if (IsEmptyList(json)) return;
  if (!json.isObject()) json.Fail("a record");
  for (const auto& [name, member] : json.members()) {
    const Field* field = record.FindField(name);
    if (!field) continue;
    try {
      ReadField(member, *field, value);
    } catch (const RecordJson::Error& error) {
      // Each level puts its name in front, so a wrong `level` in the entry "7" of a map is
      // reported as "7: level: ...". Lists add no position.
      throw RecordJson::Error(name + ": " + error.what());
    }
  }
}

void ReadList(const Json& json, const Type& type, void* value)
{
  const auto& elements = json.list();
  // The list gets its final size first, because elements are read directly into their places.
  type.resize(value, elements.size());
  size_t i = 0;
  for (const Json& element : elements) RecordJson::Read(element, type.element(), type.at(value, i++));
}

void ReadMap(const Json& json, const Type& type, void* value)
{
  // Old entries go first, so null and an empty list both leave an empty map.
  type.resize(value, 0);
  if (json.isNone() || IsEmptyList(json)) return;
  if (!json.isObject()) json.Fail("a map");
  // Only maps of pointers skip null. In a map of texts, null becomes an empty text.
  const bool hasRecords = type.element().kind == Kind::Pointer;
  for (const auto& [key, member] : json.members()) {
    if (hasRecords && member.isNone()) continue;
    // The key is entered before its value is read, so a failure leaves the entry in the map.
    void* place = type.put(value, key);
    if (!place) json.Fail("a key of another kind");
    try {
      RecordJson::Read(member, type.element(), place);
    } catch (const RecordJson::Error& error) {
      throw RecordJson::Error(key + ": " + error.what());
    }
  }
}

Json WriteRecord(const TypeInfo& record, const void* value)
{
  Json object = Json::Object();
  for (const Field* field : record.AllFields()) {
    object[field->name] = WriteField(*field, value);
  }
  return object;
}

}  // namespace

// `value` must point to an object of exactly the C++ type that `type` describes, since the casts
// check nothing.
void RecordJson::Read(const Json& json, const Type& type, void* value)
{
  switch (type.kind) {
    case Kind::Bool:
      *static_cast<bool*>(value) = FlagOf(json);
      break;
    case Kind::Int:
    case Kind::Enum:
      *static_cast<std::int32_t*>(value) = static_cast<std::int32_t>(WholeNumber(json));
      break;
    case Kind::Long:
      *static_cast<std::int64_t*>(value) = WholeNumber(json);
      break;
    case Kind::Float:
      *static_cast<float*>(value) = static_cast<float>(json.number());
      break;
    case Kind::Double:
      *static_cast<double*>(value) = json.number();
      break;
    case Kind::Text:
      *static_cast<std::string*>(value) = TextOf(json);
      break;
    case Kind::Record:
      ReadRecord(json, type.record(), value);
      break;
    case Kind::List:
      ReadList(json, type, value);
      break;
    case Kind::Map:
      ReadMap(json, type, value);
      break;
    case Kind::Pointer:
      if (json.isNone()) {
        type.assign(value, type.make().get());
      } else {
        // `create` supplies the record behind the pointer, and its members are then read in place.
        ReadRecord(json, type.record(), type.create(value));
      }
      break;
    default:
      json.Fail("something that no reply holds");
      break;
  }
}

Json RecordJson::Write(const Type& type, const void* value)
{
  switch (type.kind) {
    case Kind::Bool:
      return *static_cast<const bool*>(value);
    case Kind::Int:
    case Kind::Enum:
      return *static_cast<const std::int32_t*>(value);
    case Kind::Long:
      return *static_cast<const std::int64_t*>(value);
    case Kind::Float:
      return *static_cast<const float*>(value);
    case Kind::Double:
      return *static_cast<const double*>(value);
    case Kind::Text:
      return *static_cast<const std::string*>(value);
    case Kind::Pointer: {
      const void* target = type.target(value);
      return target ? Write(type.element(), target) : Json();
    }
    case Kind::Record:
      return WriteRecord(type.record(), value);
    case Kind::List: {
      std::vector<Json> list;
      // `at` takes a pointer that isn't const, hence the cast; the list is only read here.
      for (size_t i = 0; i < type.count(value); i++) {
        list.push_back(Write(type.element(), type.at(const_cast<void*>(value), i)));
      }
      return Json::List(std::move(list));
    }
    case Kind::Map: {
      Json object = Json::Object();
      for (size_t i = 0; i < type.count(value); i++) {
        object[type.keyAt(value, i)] = Write(type.element(), type.at(const_cast<void*>(value), i));
      }
      return object;
    }
    default:
      return Json();
  }
}

Json RecordJson::Write(const Value& value, int depth)
{
  // A value inside 50 lists or tables still passes, one inside 51 throws. Without the limit, a
  // table that holds itself would recurse until the stack is full.
  if (depth > 50) throw Error("a table is nested too deep, or holds itself");
  switch (value.kind()) {
    case Value::Kind::Bool:
      return value.As<bool>();
    case Value::Kind::Int:
      return value.As<std::int32_t>();
    case Value::Kind::Long:
      return value.As<std::int64_t>();
    case Value::Kind::Float:
      return value.As<float>();
    case Value::Kind::Double:
      return value.As<double>();
    case Value::Kind::Text:
      return value.As<std::string>();
    case Value::Kind::List: {
      std::vector<Json> list;
      for (const Value& element : value.As<Args>()) list.push_back(Write(element, depth + 1));
      return Json::List(std::move(list));
    }
    case Value::Kind::Vector: {
      const auto point = value.As<Vec3>();
      Json object = Json::Object({{"x", point.x}, {"y", point.y}});
      // The point (1, 2, 0) becomes an object with just `x` and `y`.
      if (point.z != 0) object["z"] = point.z;
      return object;
    }
    case Value::Kind::Json:
    case Value::Kind::Record: {
      // The order matters: ready JSON is copied as it is, then script tables are tried, and only
      // what is left is looked up as a described record. A type without a description gives null.
      if (const auto json = value.As<std::shared_ptr<Json>>()) return *json;
      if (const auto entries = readTable ? readTable(value) : std::nullopt) {
        // An empty table could be a list or an object. It is written as an empty list, which
        // `ReadRecord` and `ReadMap` accept too.
        Json object = entries->empty() ? Json::List() : Json::Object();
        for (const auto& [name, entry] : *entries) object[name.ToText()] = Write(entry, depth + 1);
        return object;
      }
      const auto* handle = value.Get<Value::RecordHandle>();
      const TypeInfo* record = TypeInfo::Find(handle->type);
      return record ? WriteRecord(*record, handle->record) : Json();
    }
    default:
      return Json();
  }
}
