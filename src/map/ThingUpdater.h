#pragma once

#include <vector>

#include "core/SingleInstance.h"

class ConstructionCtrller2;

// Watches the thing that a finger holds, and lets the buildings tick whose time runs.
class ThingUpdater : public SingleInstance<ThingUpdater> {
  REFLECTED
 public:
  void AddConstruction(ConstructionCtrller2* construction);
  // Not immediately: at the end of the frame, so that a building may leave while it ticks.
  void RemoveConstruction(ConstructionCtrller2* construction, bool immediate);

 protected:
  void Update() override;

 private:
  void ButtonUpUpdate();
  void ConstructionUpdate();
  Routine RemoveLater(Ref<ConstructionCtrller2> construction);

  std::vector<Ref<ConstructionCtrller2>> m_Constructions;
};
