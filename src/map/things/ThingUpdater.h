#pragma once

#include <vector>

#include "core/basics/SingleInstance.h"

class ConstructionCtrller2;

// Watches the thing that a finger holds, and updates buildings that have a running timer.
class ThingUpdater : public SingleInstance<ThingUpdater> {
  REFLECTED
 public:
  void AddConstruction(ConstructionCtrller2* construction);
  // Without `immediate` it is removed at the end of the frame, so a building may call this while it is
  // updated.
  void RemoveConstruction(ConstructionCtrller2* construction, bool immediate);

 protected:
  void Update() override;

 private:
  void ButtonUpUpdate();
  void ConstructionUpdate();
  Routine RemoveLater(Ref<ConstructionCtrller2> construction);

  std::vector<Ref<ConstructionCtrller2>> m_Constructions;
};
