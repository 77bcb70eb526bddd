/*
 * Calls `Start`, `Update` and `LateUpdate` on components through three lists. Each component
 * stores its index in each list, so removal needs no search. Removal leaves a gap, which keeps the
 * indexes of a running loop valid, and `Compact` closes the gaps after the loop.
 */
#include "platform/scene/Updates.h"

#include "platform/scene/Component.h"
#include "platform/scene/Guard.h"

Updates::List Updates::starting_{&Component::startSlot_, {}, false};
Updates::List Updates::updating_{&Component::updateSlot_, {}, false};
Updates::List Updates::lateUpdating_{&Component::lateUpdateSlot_, {}, false};

void Updates::List::Add(Component* component)
{
  // A slot of 0 or more means that the component is already listed, and -1 that it isn't.
  if (component->*slot >= 0) return;
  component->*slot = static_cast<int>(items.size());
  items.push_back(component);
}

void Updates::List::Remove(Component* component)
{
  if (component->*slot < 0) return;
  items[component->*slot] = nullptr;
  component->*slot = -1;
  hasGaps = true;
}

void Updates::List::Compact()
{
  if (!hasGaps) return;
  hasGaps = false;
  size_t count = 0;
  // Keeps the order: A, gap, C becomes A, C, and the slot of C changes from 2 to 1.
  for (Component* component : items) {
    if (!component) continue;
    component->*slot = static_cast<int>(count);
    items[count++] = component;
  }
  items.resize(count);
}

void Updates::AwaitStart(Component* component)
{
  starting_.Add(component);
}

void Updates::Remove(Component* component)
{
  starting_.Remove(component);
  updating_.Remove(component);
  lateUpdating_.Remove(component);
}

void Updates::RunStarts()
{
  // Components that are activated during this loop start in it too. If one was hidden before its turn, it
  // starts when it is shown again.
  for (size_t i = 0; i < starting_.items.size(); i++) {
    Component* component = starting_.items[i];
    if (!component) continue;
    // Frees the slot before `Start` runs, so the component can be listed again.
    starting_.Remove(component);
    if (!component->isOn_) continue;
    component->isStarted_ = true;
    // Each started component enters both lists. The loops below drop it after its first call if
    // `updates_` or `lateUpdates_` is false.
    updating_.Add(component);
    lateUpdating_.Add(component);
    Guard(component->object_, [&] { component->Start(); });
  }
  starting_.Compact();
}

void Updates::RunUpdates()
{
  // The count is fixed here, so components added during the loop wait for the next one.
  const size_t count = updating_.items.size();
  for (size_t i = 0; i < count; i++) {
    Component* component = updating_.items[i];
    if (!component || !component->isOn_) continue;
    Guard(component->object_, [&] { component->Update(); });
    // The component may have been destroyed in its own `Update`. Its memory lasts until the end of
    // the frame, and `Remove` ignores one that is no longer listed.
    if (!component->updates_) updating_.Remove(component);
  }
  updating_.Compact();
}

void Updates::RunLateUpdates()
{
  const size_t count = lateUpdating_.items.size();
  for (size_t i = 0; i < count; i++) {
    Component* component = lateUpdating_.items[i];
    if (!component || !component->isOn_) continue;
    Guard(component->object_, [&] { component->LateUpdate(); });
    if (!component->lateUpdates_) lateUpdating_.Remove(component);
  }
  lateUpdating_.Compact();
}
