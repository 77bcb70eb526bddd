/*
 * Finds members of C++ objects by name and moves their values to and from Lua. The constructor
 * collects what is known about an object: its `TypeInfo`, its `ScriptClass` and, for a component,
 * the object that hosts it. `Push`, `Set` and `Listen` then ask these sources in a fixed order.
 * Values go out through `PushField` and `PushTyped`, and come in through `Fit`, which checks a
 * single value, and `SetTyped`, which also takes tables for records, lists and maps. Both
 * directions are recursive, so lists can contain lists.
 */
#include "platform/lua/LuaMembers.h"

#include <set>

#include "platform/base/Log.h"
#include "platform/base/Reflection.h"
#include "platform/lua/DeclaredMembers.h"
#include "platform/lua/LuaCalls.h"
#include "platform/lua/LuaHandles.h"
#include "platform/lua/LuaTable.h"
#include "platform/lua/LuaValues.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

namespace {

void PushTyped(lua_State* lua, const Type& type, void* value);

// Makes a new table, so changes that a script makes to it don't reach the list. Maps keep their
// keys as texts. Lists count from 1 as usual in Lua, so the element at 0 gets the key 1.
void PushElements(lua_State* lua, const Type& type, void* list)
{
  const size_t count = type.count(list);
  lua_createtable(lua, static_cast<int>(count), 0);
  for (size_t i = 0; i < count; i++) {
    if (type.kind == Type::Kind::Map) {
      const std::string key = type.keyAt(list, i);
      lua_pushlstring(lua, key.data(), key.size());
    } else {
      lua_pushinteger(lua, static_cast<lua_Integer>(i + 1));
    }
    PushTyped(lua, type.element(), type.at(list, i));
    lua_rawset(lua, -3);
  }
}

// Puts a value from a list on the stack. Records are copied, as they may be moved or removed at any time.
void PushTyped(lua_State* lua, const Type& type, void* value)
{
  // Each level of nesting leaves its table and a key on the stack while the inner one is built, so
  // every level asks for room again.
  if (!lua_checkstack(lua, 10)) throw LuaError("lists are nested too deep for a script");
  if (type.kind == Type::Kind::Record && type.make && type.assign) {
    // The handle shares ownership of the copy, which therefore lives as long as the script needs
    // it.
    const std::shared_ptr<void> copy = type.make();
    type.assign(copy.get(), value);
    PushLuaHandle(lua, Value::OfRecord(copy, type.record().type));
  } else if (type.get) {
    PushValue(lua, type.get(value));
  } else if (type.count && type.at) {
    PushElements(lua, type, value);
  } else {
    lua_pushnil(lua);
  }
}

void PushField(lua_State* lua, const Field& field, void* object)
{
  if (field.isProperty() || field.type->kind != Type::Kind::Record) {
    if (field.type->get) return PushValue(lua, field.Get(object));
    return PushTyped(lua, *field.type, field.In(object));
  }
  // A record stored in the object isn't copied. Its handle refers to the place inside the object,
  // so a script that sets a field of it changes the object itself.
  PushLuaPart(lua, field.Get(object));
}

// Converts a value for a field of this type. Throws if it doesn't fit.
Value Fit(const Type& type, Value value, std::string_view field)
{
  using Kind = Type::Kind;
  const auto need = [&](bool fits, const char* wanted) {
    if (!fits) throw LuaError("'" + std::string(field) + "' has to be " + wanted);
  };
  switch (type.kind) {
    case Kind::Bool:
      need(value.Is<bool>(), "true or false");
      break;
    case Kind::Int:
    case Kind::Enum:
      // In Lua, 6 / 2 is the float 3.0. So the value goes through `CutFraction` first, and the
      // check judges the result.
      CutFraction(value);
      need(value.Is<std::int32_t>(), "a whole number");
      break;
    case Kind::Long:
      CutFraction(value);
      // Whole numbers of either size are fine here, so only a value that is still a double is
      // refused.
      need(value.isNumber() && !value.Is<double>(), "a whole number");
      break;
    case Kind::Float:
    case Kind::Double:
      need(value.isNumber(), "a number");
      return value.As<double>();
    case Kind::Text:
      WriteNumber(value);
      need(value.Is<std::string>(), "a text");
      break;
    case Kind::Vec2:
    case Kind::Vec3:
    case Kind::Vec4:
    case Kind::Color:
      need(value.Is<Vec4>(), "a table with x and y");
      break;
    case Kind::List:
      if (value.Is<Args>()) {
        Args list = value.As<Args>();
        // Each element is checked like a single value. One that doesn't fit throws before the
        // field is touched.
        for (Value& element : list) element = Fit(type.element(), element, field);
        return list;
      }
      // An empty Lua table doesn't show whether it is meant as a list, so here it counts as one.
      if (const auto entries = LuaTable::EntriesOf(value); entries && entries->empty()) return Args();
      break;
    case Kind::Pointer:
      // A table given for a pointer makes a new record with these fields. It then passes the same
      // check as a value that was given directly.
      if (const auto table = value.As<std::shared_ptr<LuaTable>>()) {
        value = Value::OfRecord(type.element().make(), type.record().type);
        LuaMembers(value).Fill(table->entries());
      }
      [[fallthrough]];
    case Kind::Thing:
    case Kind::Asset:
    case Kind::Callback: {
      // Tries the value on a temporary one of this type. If something was put in but none comes
      // out, the type didn't accept it. None itself passes, so nil can clear the field.
      const std::shared_ptr<void> made = type.make();
      type.set(made.get(), value);
      need(value.isNone() || !type.get(made.get()).isNone(), "of another type");
      break;
    }
    default:
      break;
  }
  return value;
}

// Sets a value from what a script gives. Maps, lists of records and records can be tables.
void SetTyped(const Type& type, void* place, const Value& value, std::string_view field)
{
  const auto refuse = [&] { throw LuaError("'" + std::string(field) + "' can't be set to this"); };
  if (!place) refuse();
  if (type.set) return type.set(place, Fit(type, value, field));
  const bool isRecord = type.kind == Type::Kind::Record && type.assign;
  // A record of the same class or a derived one is assigned as a whole. Other values have to be
  // tables.
  if (const void* same = isRecord ? LuaMembers(value).As(type.record()) : nullptr)
    return type.assign(place, same);
  const auto entries = isRecord || type.resize ? LuaTable::EntriesOf(value) : std::nullopt;
  if (!entries) refuse();
  // The fields are set in place through a handle without an owner. Those that the table doesn't
  // name keep their values: `{x = 1}` leaves y as it was.
  if (isRecord) return LuaMembers(Value::OfRecord({nullptr, place, type.record().type})).Fill(*entries);
  // An entry may be wrong. Then the old ones stay.
  const std::shared_ptr<void> made = type.make();
  // A list needs its full size before `at` can give places in it, while a map makes each place
  // with `put`. For lists the keys are ignored, and the order of the entries decides.
  if (!type.put) type.resize(made.get(), entries->size());
  size_t index = 0;
  for (const auto& [key, entry] : *entries) {
    void* const element = type.put ? type.put(made.get(), key.ToText()) : type.at(made.get(), index++);
    SetTyped(type.element(), element, entry, field);
  }
  type.assign(place, made.get());
}

// A script may ask in each frame.
void TellOnce(const std::string& problem)
{
  static std::set<std::string> told;
  if (told.insert(problem).second) Log::Write(Log::Level::Info, problem);
}

// The function's upvalues are the type and the name. If there are overloads, the arguments decide which one
// is called.
int CallListed(lua_State* lua)
{
  const auto* type = static_cast<const TypeInfo*>(lua_touserdata(lua, lua_upvalueindex(1)));
  const std::string_view name = lua_tostring(lua, lua_upvalueindex(2));
  // The method found by name alone decides where the arguments start, so overloads of one name
  // have to be all static or all not. In `object:SetActive(true)` the object is at 1 and `true` at
  // 2.
  const bool isStatic = type->FindMethod(name)->isStatic;
  const Args arguments = ReadArguments(lua, isStatic ? 1 : 2);
  void* object = nullptr;
  if (!isStatic) {
    const LuaMembers receiver(LuaReceiver(lua, name));
    object = receiver.As(*type);
    // A script can take a method from one object and call it with another. Without this check the
    // method would run on an object of the wrong class.
    if (!object) throw LuaError("'" + std::string(name) + "' isn't of " + receiver.name());
  }
  PushValue(lua, type->FindMethod(name, arguments)->call(object, arguments));
  return 1;
}

}  // namespace

LuaMembers::LuaMembers(const Value& owner)
{
  if (const auto* record = owner.Get<Value::RecordHandle>()) {
    object_ = record->record;
    listed_ = TypeInfo::Find(record->type);
    declared_ = {ScriptClass::ByType(record->type), object_};
    return;
  }
  Tracked* thing = owner.As<Tracked*>();
  // For a value that is neither a record nor an object all members stay null. `As` then gives
  // null, which `SetTyped` uses to recognize tables.
  if (!thing) return;
  auto* component = dynamic_cast<Component*>(thing);
  if (component) host_ = component->object().get();
  scene_ = component ? host_ : dynamic_cast<Object*>(thing);
  object_ = component ? component : dynamic_cast<void*>(thing);
  listed_ = component ? &component->typeInfo() : TypeInfo::Find(typeid(*thing));
  // `dynamic_cast<void*>` gives the start of the whole object. For a component, `object_` is the
  // address of its `Component` base instead, and the two can differ with multiple inheritance.
  declared_ = {ScriptClass::ByType(typeid(*thing)), dynamic_cast<void*>(thing)};
  // If the weaver has no list for this class, use that of the nearest base.
  for (const TypeInfo* type = listed_; type && !declared_.type; type = type->base ? &type->base() : nullptr) {
    declared_ = {ScriptClass::ByType(type->type), object_};
  }
}

std::string LuaMembers::name() const
{
  if (listed_) return listed_->name;
  return declared_.type ? std::string(declared_.type->name()) : "this object";
}

void* LuaMembers::As(const TypeInfo& type) const
{
  if (listed_ && listed_->Is(type)) return object_;
  // This lets a script call a method of the scene object on one of its components.
  return host_ ? Host().As(type) : nullptr;
}

void* LuaMembers::As(const ScriptClass& type) const
{
  return declared_.type ? declared_.type->Cast(declared_.object, type.type()) : nullptr;
}

// The object's own members come before those of its host, so a component's `name` field hides the
// name of the scene object. `gameObject` and `transform` come last and give the same object. An
// unknown name gives nil and no error, so a script can test whether a member exists.
void LuaMembers::Push(lua_State* lua, std::string_view member) const
{
  if (const Field* field = listed_ ? listed_->FindField(member) : nullptr)
    return PushField(lua, *field, object_);
  if (const auto found = Declared(member); found.member) return PushDeclared(lua, found);
  if (listed_ && listed_->FindMethod(member)) return PushListedMethod(lua, *listed_, member);
  if (HasHost(member)) return Host().Push(lua, member);
  if (scene_ && (member == "gameObject" || member == "transform")) return PushValue(lua, Value(scene_));
  TellOnce(name() + " has no '" + std::string(member) + "', so a script gets nil");
  lua_pushnil(lua);
}

void LuaMembers::Set(std::string_view member, const Value& value) const
{
  const Field* field = listed_ ? listed_->FindField(member) : nullptr;
  // Covers properties as well as fields whose type can be set from a single value. Lists, maps and
  // records without `set` go on to `SetTyped` below.
  if (field && field->type->set) return field->Set(object_, Fit(*field->type, value, member));
  if (declared_.type && SetDeclared(declared_, member, value)) return;
  if (!field && HasHost(member)) return Host().Set(member, value);
  // A property has no place in memory that `SetTyped` could fill, so it can't be set from a table.
  if (!field || field->isProperty())
    throw LuaError(name() + " has no field '" + std::string(member) + "' that a script can set");
  SetTyped(*field->type, field->In(object_), value, member);
}

void LuaMembers::Fill(const ValueMap& members) const
{
  // Each entry goes through `Set`, so a misspelled name in a table throws instead of being
  // ignored.
  for (const auto& [name, value] : members) Set(name.ToText(), value);
}

void LuaMembers::Listen(std::string_view event, const Value& handler, bool isOn) const
{
  const Field* field = listed_ ? listed_->FindField(event) : nullptr;
  if (field && field->type->listen) return field->type->listen(field->In(object_), handler, isOn);
  const auto use = isOn ? ScriptCall::Use::Listen : ScriptCall::Use::Unlisten;
  // The host isn't asked here, so a script has to listen to the object that has the event itself.
  if (!declared_.type || !SetDeclared(declared_, event, handler, use))
    throw LuaError(name() + " has no event '" + std::string(event) + "' for scripts");
}

bool LuaMembers::HasHost(std::string_view member) const
{
  // Asking first keeps unknown names with the component. Messages then name its class and not that
  // of the scene object.
  const TypeInfo* type = host_ ? Host().listed_ : nullptr;
  return type && (type->FindField(member) || type->FindMethod(member));
}

ScriptClass::Found LuaMembers::Declared(std::string_view member) const
{
  return declared_.type ? declared_.type->Find(member, declared_.object) : ScriptClass::Found();
}

void PushListedMethod(lua_State* lua, const TypeInfo& type, std::string_view name)
{
  // Lua keeps only the address, so the `TypeInfo` has to outlive every function made here. The
  // order of the two upvalues has to match `CallListed`, which looks the method up again at each
  // call because the arguments choose the overload.
  lua_pushlightuserdata(lua, const_cast<TypeInfo*>(&type));
  lua_pushlstring(lua, name.data(), name.size());
  lua_pushcclosure(lua, ForLua<CallListed>, 2);
}
