/*
 * Watch enters a class's slot in a map and sets one hook, which looks up the bases and the class
 * of a new component there by name.
 */
#include "platform/lua/UnwrittenConstructors.h"

#include <map>

#include "platform/base/Reflection.h"
#include "platform/lua/PatchSlot.h"
#include "platform/scene/Guard.h"
#include "platform/scene/MadeComponents.h"
#include "platform/scene/Object.h"

namespace {

std::map<std::string, const PatchSlot*, std::less<>> watched;

// Call the slots of the bases first, like their constructors.
void CallSlots(Component& component, const TypeInfo& type)
{
  if (type.base) CallSlots(component, type.base());
  const auto slot = watched.find(type.name);
  if (slot == watched.end() || !*slot->second) return;
  // Each slot has its own guard, so a patch that throws doesn't keep those of derived classes from
  // running.
  Guard(component.object().get(), [&] { slot->second->Call<void>(nullptr, component); });
}

}  // namespace

PatchSlot* UnwrittenConstructors::Watch(const std::string& type)
{
  PatchSlot* slot = PatchSlot::Find(type, "(made)", 0);
  if (!slot) return nullptr;
  watched[type] = slot;
  // The hook reads the shared map, so setting it again for a further class changes nothing.
  onComponentMade = [](Component& component) { CallSlots(component, component.typeInfo()); };
  return slot;
}
