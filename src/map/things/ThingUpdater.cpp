#include "map/things/ThingUpdater.h"

#include <algorithm>

#include "building/ConstructionCtrller2.h"
#include "map/ground/MapStatus.h"

REFLECT(ThingUpdater, Component)

void ThingUpdater::AddConstruction(ConstructionCtrller2* construction)
{
  const Ref<ConstructionCtrller2> added(construction);
  if (!added || std::find(m_Constructions.begin(), m_Constructions.end(), added) != m_Constructions.end())
    return;
  m_Constructions.push_back(added);
}

void ThingUpdater::RemoveConstruction(ConstructionCtrller2* construction, bool immediate)
{
  if (!construction) return;
  if (!immediate) return StartRoutine(RemoveLater(construction));
  std::erase_if(m_Constructions, [&](const auto& other) { return !other || other.get() == construction; });
}

Routine ThingUpdater::RemoveLater(Ref<ConstructionCtrller2> construction)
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
  for (size_t i = 0; i < count && i < m_Constructions.size(); i++) {
    if (const auto construction = m_Constructions[i]) construction->Tick();
  }
}
