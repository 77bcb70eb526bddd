/*
 * Reads what a script passes to a C++ member and checks its type. The templates in the header
 * choose a reader by the parameter's type; the reader returns the value or ends in `Refuse`, whose
 * `Mismatch` leaves room for another overload. A missing argument counts as none, which lists and
 * tables read as empty, while flags, numbers and texts refuse it.
 */
#include "platform/lua/ScriptCall.h"

#include <algorithm>

#include "platform/base/RecordJson.h"
#include "platform/base/Reflection.h"
#include "platform/lua/LuaMembers.h"
#include "platform/lua/LuaRef.h"
#include "platform/lua/LuaTable.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

bool ScriptCall::IsSet(bool hasSetter) const
{
  // For these two uses the caller goes on to run the method as a getter. Listening and unlistening
  // end in the error below.
  if (use_ == Use::Read || use_ == Use::Call) return false;
  if (use_ != Use::Write) throw LuaError("this is no event");
  if (!hasSetter) throw LuaError("scripts can't set this");
  return true;
}

const Value& ScriptCall::At(size_t index) const
{
  // Static, because the caller gets a reference, which has to outlive this call.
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
  // The kind counts, not the amount: a 2.0 that is held as a floating-point number is refused.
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

Args ScriptCall::ArgumentsAt(size_t index) const
{
  // `IsTable` has to come before `EntriesAt`, which would refuse a number or a text. With the
  // arguments ("a", 1, 2), index 1 gives { 1, 2 }. An index past the end reads as none and so
  // never gets to the sum with `begin()`.
  const bool isList =
      At(index).isNone() || At(index).Is<Args>() || (IsTable(index) && EntriesAt(index).empty());
  return isList ? ListAt(index)
                : Args(arguments_.begin() + static_cast<std::ptrdiff_t>(index), arguments_.end());
}

Json ScriptCall::JsonAt(size_t index) const
{
  return RecordJson::Write(At(index));
}

Value ScriptCall::PointAt(size_t index) const
{
  const auto* list = At(index).Get<std::shared_ptr<Args>>();
  const bool isPoint =
      list && (*list)->size() >= 2 && (*list)->size() <= 3 && std::ranges::all_of(**list, &Value::isNumber);
  if (!isPoint) Refuse(index, "a point, such as { x = 1, y = 2 }");
  const Args& parts = **list;
  // Two numbers are enough: { 4, 5 } becomes (4, 5, 0).
  return Vec3(parts[0].As<float>(), parts[1].As<float>(), parts.size() > 2 ? parts[2].As<float>() : 0);
}

void ScriptCall::Refuse(size_t index, const std::type_info& wanted) const
{
  Refuse(index, "a " + types::NameOf(wanted));
}

void ScriptCall::Refuse(size_t index, const std::string& wanted)
{
  // Scripts count from 1, so index 0 is reported as argument 1.
  throw Mismatch("argument " + std::to_string(index + 1) + " has to be " + wanted);
}

Value ScriptCall::OfThing(const Tracked* thing)
{
  return Value(const_cast<Tracked*>(thing));
}

Tracked* ScriptCall::ObjectAt(size_t index) const
{
  // Null isn't an error yet. `Read` refuses it, unless the argument is none.
  auto* const component = dynamic_cast<Component*>(At(index).As<Tracked*>());
  return component ? component->object().get() : nullptr;
}

bool ScriptCall::IsTable(size_t index) const
{
  return At(index).Is<std::shared_ptr<LuaTable>>();
}

ValueMap ScriptCall::EntriesAt(size_t index) const
{
  auto entries = LuaTable::EntriesOf(At(index));
  if (!entries && !At(index).isNone()) Refuse(index, "a table");
  return std::move(entries).value_or(ValueMap());
}

void ScriptCall::FillFields(size_t index, void* record, const std::type_info& type) const
{
  const ValueMap entries = EntriesAt(index);
  try {
    // The handle has no owner, so the caller must keep the record alive while it is filled.
    LuaMembers(Value::OfRecord({nullptr, record, type})).Fill(entries);
  } catch (const LuaError& error) {
    throw Mismatch(error.what());  // another overload may want these fields
  }
}
