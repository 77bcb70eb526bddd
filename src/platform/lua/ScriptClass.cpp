/*
 * Lets scripts find C++ classes, their members and their objects at run time. Each `ScriptClass`
 * links itself into one chain when it is constructed, and `ByName` and `ByType` build their tables
 * from that chain at their first call, so a class that is constructed later is missing from them.
 * A member list starts with the entries for the bases and ends with an entry without a name.
 * Searches climb through those bases with `GoUp`, which also adapts the object's pointer.
 */
#include "platform/lua/ScriptClass.h"

#include <unordered_map>

#include "platform/lua/ScriptCall.h"
#include "platform/scene/Object.h"
#include "platform/scene/Scene.h"

namespace {

// Set before any constructor runs, so static `ScriptClass` objects in other files can link
// themselves in, whatever their order.
const ScriptClass* firstClass = nullptr;

// The flag exists so that its initializer runs and installs the hook. A record whose class isn't
// registered has no known bases, so the hook returns null.
const bool isKnown = [] {
  Value::findBase = [](const Value::RecordHandle& handle, std::type_index wanted) -> void* {
    const ScriptClass* type = ScriptClass::ByType(handle.type);
    return type ? type->Cast(handle.record, wanted) : nullptr;
  };
  return true;
}();

// Finds all components of just this class, also hidden ones, but none that will be destroyed in this frame.
void FindThings(const std::vector<Object*>& objects, std::type_index type, std::vector<Component*>& found)
{
  for (const Object* object : objects) {
    // This also skips the children of such an object.
    if (object->isLeaving()) continue;
    for (const auto& component : object->components()) {
      const Component& seen = *component;
      // `typeid` of the reference gives the actual class, so a component of a derived class
      // doesn't match.
      if (typeid(seen) == type) found.push_back(component.get());
    }
    FindThings(object->children(), type, found);
  }
}

}  // namespace

ScriptClass::ScriptClass(const char* name, const std::type_info& type, List list, Use use,
                         bool hasLastingObjects, Value (*copy)(const void*), Actual (*actual)(void*))
    : name_(name),
      type_(type),
      list_(list()),
      use_(use),
      hasLastingObjects_(hasLastingObjects),
      copy_(copy),
      actual_(actual),
      next_(std::exchange(firstClass, this))
{
}

// Runs the entry of a base, which calls `ScriptCall::GoUp` with the converted pointer. With
// several bases the address can change, so the old pointer must not be used with the new type.
// Callers that need just the type pass null.
ScriptClass::Self ScriptClass::GoUp(const ScriptMember& base, void* object) const
{
  const Args none;
  ScriptCall call(ScriptCall::Use::GoUp, none);
  call.self.object = object;
  Run(call, base);
  return call.self;
}

ScriptClass::Found ScriptClass::Find(std::string_view member, void* object) const
{
  // A class's own members come first and so hide those of its bases. Entries for bases need a name
  // too, or the loop would end at them.
  for (const ScriptMember* at = list_; at->name; at++) {
    if (at->name == member) return {{this, object}, at};
  }
  return FindInBases(member, object);
}

ScriptClass::Found ScriptClass::FindInBases(std::string_view member, void* object) const
{
  for (const ScriptMember* at = list_; at->kind == ScriptMember::Kind::Base; at++) {
    const Self base = GoUp(*at, object);
    // The result holds the object as the class that declares the member, not as the class where
    // the search began.
    if (const Found found = base.type->Find(member, base.object); found.member) return found;
  }
  return {};
}

// A class doesn't count as derived from itself.
bool ScriptClass::DerivesFrom(const ScriptClass& other) const
{
  for (const ScriptMember* at = list_; at->kind == ScriptMember::Kind::Base; at++) {
    const ScriptClass* base = GoUp(*at, nullptr).type;
    if (base == &other || base->DerivesFrom(other)) return true;
  }
  return false;
}

const ScriptClass* ScriptClass::Inside(const std::string& name) const
{
  // For "Row" in a class "Panel" this looks for "Panel.Row", then for the same name inside each
  // base.
  const ScriptClass* found = ByName(std::string(name_) + "." + name);
  for (const ScriptMember* at = list_; !found && at->kind == ScriptMember::Kind::Base; at++)
    found = GoUp(*at, nullptr).type->Inside(name);
  return found;
}

Value ScriptClass::OnlyObject() const
{
  const Args none;
  for (const char* name : {"Instance", "I"}) {
    const auto found = Find(name);
    if (!found.member || !found.member->isStatic() || found.member->parameters > 0) continue;
    ScriptCall call(found.member->isMethod() ? ScriptCall::Use::Call : ScriptCall::Use::Read, none);
    found.self.type->Run(call, *found.member);
    // The first suitable member decides. If its answer is none, the scene isn't searched.
    return Resolve(call.answer);
  }
  if (const Value found = findObject ? findObject(*this) : Value(); !found.isNone()) return found;
  // A thing in the town or a window, if there are no others of its class.
  std::vector<Component*> things;
  if (actual_) FindThings(Scene::roots(), type_, things);  // other classes can't be components
  // With two or more the choice would be unclear, so the result is none.
  return things.size() == 1 ? Value(things[0]) : Value();
}

void* ScriptClass::Cast(void* object, std::type_index to) const
{
  if (type_ == to) return object;
  for (const ScriptMember* at = list_; at->kind == ScriptMember::Kind::Base; at++) {
    // Each step has to convert the pointer before the next base looks at it.
    const Self base = GoUp(*at, object);
    if (void* cast = base.type->Cast(base.object, to)) return cast;
  }
  return nullptr;
}

const ScriptClass* ScriptClass::ByName(std::string_view name)
{
  static const auto byName = [] {
    std::unordered_map<std::string_view, const ScriptClass*> all;
    for (const ScriptClass* type = firstClass; type; type = type->next_) {
      const std::string_view whole = type->name_;
      // A whole name replaces a short one that is already there, while `emplace` below never
      // replaces anything. So "Row" means a class with just that name before it means "Panel.Row".
      // If two classes share only the short name, the one constructed last gets it, as the chain
      // starts with it.
      all[whole] = type;
      all.emplace(whole.substr(whole.rfind('.') + 1), type);
    }
    return all;
  }();
  const auto found = byName.find(name);
  return found == byName.end() ? nullptr : found->second;
}

const ScriptClass* ScriptClass::ByType(std::type_index type)
{
  static const auto byType = [] {
    std::unordered_map<std::type_index, const ScriptClass*> all;
    for (const ScriptClass* type = firstClass; type; type = type->next_) all[type->type_] = type;
    return all;
  }();
  const auto found = byType.find(type);
  return found == byType.end() ? nullptr : found->second;
}

// Gives a record the class that it really has, so that scripts also see the members of a derived
// class.
Value ScriptClass::Resolve(const Value& value)
{
  const auto* handle = value.Get<Value::RecordHandle>();
  const ScriptClass* seen = handle ? ByType(handle->type) : nullptr;
  if (!seen || !seen->actual_) return value;
  const Actual actual = seen->actual_(handle->record);
  // With an owner it stays a record, because the new handle below has to carry the owner on.
  if (actual.thing && !handle->owner) return Value(actual.thing);
  // An unregistered class has no member list, so the value keeps the type under which it came.
  if (!ByType(actual.type)) return value;
  return Value::OfRecord({handle->owner, actual.object, actual.type, handle->isJson});
}
