#include "platform/scene/Guard.h"

#include "platform/base/Log.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

namespace {

// Whether the `Ref` is this field, or an element of it.
bool Holds(const Field& field, void* component, const void* handle)
{
  if (field.isProperty()) return false;
  if (field.type->kind == Type::Kind::Thing) return field.In(component) == handle;
  const bool isList = field.type->kind == Type::Kind::List && field.type->element().kind == Type::Kind::Thing;
  for (size_t i = 0; isList && i < field.type->count(field.In(component)); i++) {
    if (field.type->at(field.In(component), i) == handle) return true;
  }
  return false;
}

// Finds the name of the empty field. It looks at the components of this object and of its parents, such as
// the window of a button.
std::string NameField(const Object* object, const void* handle)
{
  for (; object; object = object->parent().get()) {
    for (const auto& component : object->components()) {
      for (const Field* field : component->typeInfo().AllFields()) {
        if (Holds(*field, component.get(), handle)) return component->typeInfo().name + "." + field->name;
      }
    }
  }
  return "";
}

}  // namespace

void ReportError(const Object* object)
{
  const std::string place = object ? object->path() : std::string();
  try {
    throw;
  } catch (const NoneError& error) {
    const std::string field = NameField(object, error.ref);
    if (field.empty()) return ReportError(place);
    Log::Write(Log::Level::Error, place + ": " + field + " is none, but it was asked for a member");
  } catch (...) {
    ReportError(place);
  }
}
