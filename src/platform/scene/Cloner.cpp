/*
 * Clones a tree in passes whose order matters. CopyTree makes the objects and components and
 * records each original with its copy; only then can CopyValue fill the fields, since a reference
 * may point to anything in the tree. It goes down through records and lists, and CopyOf swaps the
 * references it meets there.
 */
#include "platform/scene/Cloner.h"

#include "platform/base/Log.h"
#include "platform/base/Reflection.h"

Ref<Object> Object::Clone(Ref<Object> parent) const
{
  // Each clone needs a new Cloner, as the recorded pairs must belong to this copy alone.
  Object* copy = Cloner().Copy(*this);
  // The fields are all copied by now, which Awake relies on, so the mark can go.
  copy->isTemplate_ = false;
  copy->Adopt(parent.get());
  copy->Refresh();
  return copy;
}

Object* Cloner::Copy(const Object& source)
{
  Object* copy = CopyTree(source);
  for (const auto& [from, to] : components_) CopyFields(*from, *to);
  // This is a loop of its own, so that a setter which reaches another copied component finds the
  // fields there already filled.
  for (const auto& [from, to] : components_) CopyProperties(*from, *to);
  return copy;
}

Object* Cloner::CopyTree(const Object& source)
{
  auto* copy = new Object(source.name);
  copy->isTemplate_ = true;  // so that nothing in it becomes active before it has its parent
  copy->tag = source.tag;
  copy->localPosition = source.localPosition;
  copy->localRotation = source.localRotation;
  copy->localScale = source.localScale;
  copy->drawsTogether = source.drawsTogether;
  copy->layer_ = source.layer_;
  copy->activeSelf_ = source.activeSelf_;
  copies_.emplace(&source, copy);
  for (const auto& component : source.components_) {
    const TypeInfo& type = component->typeInfo();
    // A class without its own type information inherits that of a base, and `make` would then
    // create the wrong class. Such a component is left out, and references to it still point to
    // the original.
    if (!type.make || type.type != typeid(*component)) {
      Log::Write(Log::Level::Error,
                 source.path() + ": a component of a class that isn't listed can't be copied");
      continue;
    }
    auto* made = static_cast<Component*>(type.make());
    copy->Attach(made);
    copies_.emplace(component.get(), made);
    components_.emplace_back(component.get(), made);
  }
  for (const Object* child : source.children_) {
    Object* childCopy = CopyTree(*child);
    // Only the root keeps the mark, until Clone takes it off.
    childCopy->isTemplate_ = false;
    childCopy->parent_ = copy;
    copy->children_.push_back(childCopy);
  }
  return copy;
}

void Cloner::CopyFields(const Component& from, Component& to)
{
  to.id = from.id;
  for (const Field* field : from.typeInfo().AllFields()) {
    if (!field->isProperty()) CopyValue(*field->type, field->In(&from), field->In(&to));
  }
}

void Cloner::CopyProperties(const Component& from, Component& to)
{
  for (const Field* field : from.typeInfo().AllFields()) {
    if (!field->isProperty()) continue;
    // A property is reached only by its read and write functions, so the value passes through a
    // temporary of its type.
    const auto value = field->type->make();
    field->read(&from, value.get());
    field->write(&to, value.get());
  }
}

void Cloner::CopyValue(const Type& type, const void* from, void* to)
{
  using Kind = Type::Kind;
  if (type.kind == Kind::Thing) {
    type.setThing(to, CopyOf(type.thing(from)));
  } else if (type.kind == Kind::Event) {
    for (const Binding& binding : static_cast<const EventBase*>(from)->bindings)
      type.bind(to, Turned(binding));
  } else if (type.kind == Kind::Callback) {
    const Binding* binding = type.binding(from);
    if (binding && type.bind) type.bind(to, Turned(*binding));
  } else if (type.kind == Kind::Record && HasReferences(type)) {
    for (const Field* field : type.record().AllFields())
      CopyValue(*field->type, field->In(from), field->In(to));
  } else if (type.kind == Kind::List && HasReferences(type.element())) {
    const size_t count = type.count(from);
    // A list without `resize` must already have as many elements in the copy as in the original.
    if (type.resize) type.resize(to, count);
    for (size_t i = 0; i < count; i++) {
      // The cast is there because `at` takes a pointer that isn't const; the source is only read.
      CopyValue(type.element(), type.at(const_cast<void*>(from), i), type.at(to, i));
    }
  } else if (type.assign) {
    // Plain values, and lists of them, are copied in one go. A type without `assign` keeps what
    // the new component was made with.
    type.assign(to, from);
  }
}

bool Cloner::HasReferences(const Type& type)
{
  using Kind = Type::Kind;
  switch (type.kind) {
    case Kind::Thing:
    case Kind::Event:
    case Kind::Callback:
    // A record counts without a look at its fields. If it holds no references, it is merely copied
    // field by field instead of at once.
    case Kind::Record:
      return true;
    case Kind::List:
      return HasReferences(type.element());
    default:
      return false;
  }
}

Binding Cloner::Turned(Binding binding) const
{
  binding.target = Ref<Tracked>(CopyOf(binding.target.get()));
  return binding;
}

Tracked* Cloner::CopyOf(Tracked* thing) const
{
  const auto copy = copies_.find(thing);
  // What isn't in the map stays as it is: none remains none, and a target outside the tree is
  // shared. A button's reference to its cloned window leads to the new window.
  return copy == copies_.end() ? thing : copy->second;
}
