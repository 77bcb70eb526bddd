#include "platform/lua/ScriptCall.h"

#include "platform/base/Reflection.h"
#include "platform/lua/LuaMembers.h"
#include "platform/lua/LuaRef.h"
#include "platform/lua/LuaTable.h"

const Value& ScriptCall::At(size_t index) const
{
  static const Value none;
  return index < arguments_.size() ? arguments_[index] : none;
}

bool ScriptCall::FlagAt(size_t index) const
{
  if (At(index).kind() != Value::Kind::Bool) Refuse(index, "true or false");
  return At(index).As<bool>();
}

std::int64_t ScriptCall::WholeAt(size_t index) const
{
  const Value::Kind kind = At(index).kind();
  if (kind != Value::Kind::Int && kind != Value::Kind::Long) Refuse(index, "a whole number");
  return At(index).As<std::int64_t>();
}

double ScriptCall::NumberAt(size_t index) const
{
  if (!At(index).isNumber()) Refuse(index, "a number");
  return At(index).As<double>();
}

const std::string& ScriptCall::TextAt(size_t index) const
{
  const auto* text = At(index).Get<std::string>();
  if (!text) Refuse(index, "a text");
  return *text;
}

const Args& ScriptCall::ListAt(size_t index) const
{
  static const Args none;
  if (const auto* list = At(index).Get<std::shared_ptr<Args>>()) return **list;
  if (!At(index).isNone() && !IsTable(index)) Refuse(index, "a list");
  return none;  // an empty table also becomes this
}

void ScriptCall::Refuse(size_t index, const std::type_info& wanted) const
{
  Refuse(index, "a " + types::NameOf(wanted));
}

void ScriptCall::Refuse(size_t index, const std::string& wanted)
{
  throw Mismatch("argument " + std::to_string(index + 1) + " has to be " + wanted);
}

Value ScriptCall::OfThing(const Tracked* thing)
{
  return Value(const_cast<Tracked*>(thing));
}

bool ScriptCall::IsTable(size_t index) const
{
  return At(index).Is<std::shared_ptr<LuaTable>>();
}

ValueMap ScriptCall::EntriesAt(size_t index) const
{
  if (IsTable(index)) return At(index).As<LuaTable>().entries();
  ValueMap entries;
  for (const Value& element : ListAt(index))
    entries.emplace_back(static_cast<int>(entries.size() + 1), element);
  return entries;
}

void ScriptCall::FillFields(size_t index, void* record, const std::type_info& type) const
{
  const LuaMembers members(Value::OfRecord({nullptr, record, type}));
  for (const auto& [name, value] : EntriesAt(index)) members.Set(name.ToText(), value);
}
