#pragma once

#include <vector>

#include "core/basics/SingleInstance.h"

class ThingCtrller;

// Watches the thing that a finger holds, and updates buildings that have a running timer.
class ThingUpdater : public SingleInstance<ThingUpdater> {
  REFLECTED
 public:
  void AddConstruction(ThingCtrller* construction);
  // Without `immediate` it is removed at the end of the frame, so a building may call this while it is
  // updated.
  void RemoveConstruction(ThingCtrller* construction, bool immediate);

 protected:
  void Update() override;

 private:
  void ButtonUpUpdate();
  void ConstructionUpdate();
  Routine RemoveLater(Ref<ThingCtrller> construction);

  std::vector<Ref<ThingCtrller>> m_Constructions;
};
