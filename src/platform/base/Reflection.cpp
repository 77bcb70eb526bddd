/*
 * Keeps descriptions of reflected classes and finds classes, fields and methods by name or C++
 * type. A `Registration` only stores a function pointer; the description is built when a lookup or
 * other caller first runs that function, and `PlainBuilder` fills it. Member lookups start at the
 * class and follow `base` upwards, so a derived member hides one of the same name in a base.
 * `Field` then reads and writes values through its `Type`.
 */
#include "platform/base/Reflection.h"

#include <cxxabi.h>

#include <cstdlib>
#include <unordered_map>

namespace {

// A local static, because registrations run during static initialization in no fixed order between
// source files; the first one creates the list.
std::vector<const TypeInfo& (*)()>& Registered()
{
  static std::vector<const TypeInfo& (*)()> list;
  return list;
}

// Made at the first use, when all classes are registered.
struct Registry {
  std::unordered_map<std::string_view, const TypeInfo*> byName;
  std::unordered_map<std::type_index, const TypeInfo*> byType;
  size_t count = 0;

  static const Registry& Get()
  {
    static Registry registry;
    const auto& list = Registered();
    // Continues at the first type not yet indexed, so types registered after an earlier lookup are
    // still added. The keys are views into the descriptions' names, which must therefore stay
    // alive and unchanged.
    for (; registry.count < list.size(); registry.count++) {
      const TypeInfo& type = list[registry.count]();
      registry.byName.emplace(type.name, &type);
      const std::string_view name = type.name;
      // "Game.Label" is also found as "Label"; if two classes share that last part, `emplace`
      // keeps the one registered first. Without a dot, npos + 1 is 0, which gives the full name
      // again.
      registry.byName.emplace(name.substr(name.rfind('.') + 1), &type);
      registry.byType.emplace(type.type, &type);
    }
    return registry;
  }
};

}  // namespace

Value Field::Get(const void* object) const
{
  if (!isProperty()) return type->get ? type->get(In(object)) : Value();
  const auto value = type->make();
  read(object, value.get());
  return type->get ? type->get(value.get()) : Value();
}

void Field::Set(void* object, const Value& value) const
{
  if (!type->set) return;
  if (!isProperty()) return type->set(In(object), value);
  const auto held = type->make();
  // Starts from the current value, so whatever `set` leaves untouched is written back as it was.
  read(object, held.get());
  type->set(held.get(), value);
  write(object, held.get());
}

TypeInfo::TypeInfo() = default;
// Copy a description only before its first `AllFields` call, as `REFLECT` does: a filled
// `allFields_` would still point into the fields of the source.
TypeInfo::TypeInfo(const TypeInfo&) = default;
TypeInfo::~TypeInfo() = default;

const Field* TypeInfo::FindField(std::string_view name) const
{
  for (const TypeInfo* type = this; type; type = type->base ? &type->base() : nullptr) {
    for (const Field& field : type->fields) {
      if (field.name == name) return &field;
    }
  }
  return nullptr;
}

const Method* TypeInfo::FindMethod(std::string_view name) const
{
  for (const TypeInfo* type = this; type; type = type->base ? &type->base() : nullptr) {
    for (const Method& method : type->methods) {
      if (method.name == name) return &method;
    }
  }
  return nullptr;
}

const Method* TypeInfo::FindMethod(std::string_view name, const Args& arguments) const
{
  for (const TypeInfo* type = this; type; type = type->base ? &type->base() : nullptr) {
    for (const Method& method : type->methods) {
      // A fitting method in a base wins over an unfitting one in the derived class. `fits` also
      // compares the number of arguments.
      if (method.name == name && method.fits(arguments)) return &method;
    }
  }
  return FindMethod(name);
}

bool TypeInfo::Is(const TypeInfo& other) const
{
  for (const TypeInfo* type = this; type; type = type->base ? &type->base() : nullptr) {
    if (type == &other) return true;
  }
  return false;
}

const std::vector<const Field*>& TypeInfo::AllFields() const
{
  // Filled once, from the base's own list first. It holds pointers into `fields`, so no field may
  // be added afterwards.
  if (allFields_.empty()) {
    if (base) allFields_ = base().AllFields();
    for (const Field& field : fields) allFields_.push_back(&field);
  }
  return allFields_;
}

const TypeInfo* TypeInfo::Find(std::string_view name)
{
  const auto& types = Registry::Get().byName;
  const auto found = types.find(name);
  return found == types.end() ? nullptr : found->second;
}

const TypeInfo* TypeInfo::Find(std::type_index type)
{
  const auto& types = Registry::Get().byType;
  const auto found = types.find(type);
  return found == types.end() ? nullptr : found->second;
}

std::vector<const TypeInfo*> TypeInfo::All()
{
  std::vector<const TypeInfo*> all;
  for (const auto& type : Registered()) all.push_back(&type());
  return all;
}

TypeInfo::Registration::Registration(const TypeInfo& (*type)())
{
  Registered().push_back(type);
}

std::string types::NameOf(const std::type_info& type)
{
  int status = 0;
  char* text = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
  std::string name = status == 0 ? text : type.name();
  std::free(text);
  static const std::string unnamed = "(anonymous namespace)::";
  // Must come before "::" is replaced, or the pattern no longer matches: "game::(anonymous
  // namespace)::Label" becomes "game::Label", then "game.Label".
  for (size_t at; (at = name.find(unnamed)) != std::string::npos;) name.erase(at, unnamed.size());
  for (size_t at; (at = name.find("::")) != std::string::npos;) name.replace(at, 2, ".");
  return name;
}

types::PlainBuilder::PlainBuilder(const std::type_info& type, bool isTracked)
{
  info.name = NameOf(type);
  info.type = type;
  info.isTracked = isTracked;
}

void types::PlainBuilder::AddField(const char* name, const Type& type, size_t offset)
{
  info.fields.push_back({name, &type, offset});
}

void types::PlainBuilder::AddProperty(const char* name, const Type& type, void (*read)(const void*, void*),
                                      void (*write)(void*, const void*))
{
  info.fields.push_back({name, &type, 0, read, write});
}

void types::PlainBuilder::AddMethod(const char* name, size_t parameters, bool isStatic,
                                    std::function<Value(void*, const Args&)> call, bool (*fits)(const Args&))
{
  info.methods.push_back({name, parameters, isStatic, std::move(call), fits});
}
