/*
 * Runs once per frame: first it lets the held thing check for the release of the finger, then it
 * ticks the registered buildings. The list may change during these ticks, so the loop and the
 * delayed removal are built to allow that.
 */
#include "map/things/ThingUpdater.h"

#include <algorithm>

#include "map/ground/MapStatus.h"
#include "map/things/ThingCtrller.h"

REFLECT(ThingUpdater, Component)

void ThingUpdater::AddConstruction(ThingCtrller* construction)
{
  const Ref<ThingCtrller> added(construction);
  // A building that registers twice would tick twice per frame.
  if (!added || std::find(m_Constructions.begin(), m_Constructions.end(), added) != m_Constructions.end())
    return;
  m_Constructions.push_back(added);
}

void ThingUpdater::RemoveConstruction(ThingCtrller* construction, bool immediate)
{
  if (!construction) return;
  if (!immediate) return StartRoutine(RemoveLater(construction));
  // Entries whose object is gone are dropped along with it.
  std::erase_if(m_Constructions, [&](const auto& other) { return !other || other.get() == construction; });
}

Routine ThingUpdater::RemoveLater(Ref<ThingCtrller> construction)
{
  co_await EndOfFrame();
  RemoveConstruction(construction.get(), true);
}

void ThingUpdater::Update()
{
  ButtonUpUpdate();
  ConstructionUpdate();
}

void ThingUpdater::ButtonUpUpdate()
{
  const auto& item = MapStatus::Instance()->lastDownItem;
  const auto thing = item ? item->object()->Get<ThingCtrller>() : Ref<ThingCtrller>();
  if (thing) thing->CheckButtonUp();
}

void ThingUpdater::ConstructionUpdate()
{
  const size_t count = m_Constructions.size();  // buildings that are added now tick from the next frame on
  // The second test keeps the index valid when a tick removes entries at once.
  for (size_t i = 0; i < count && i < m_Constructions.size(); i++) {
    // A copy, because a tick that adds a building can move the list's memory.
    if (const auto construction = m_Constructions[i]) construction->Tick();
  }
}
