#pragma once

#include "production/workshops/UIDragDropItemExtendTip.h"

// Drags something half of the way to a place and stops there, for the gallery.
class SampleDrag : public Component {
  REFLECTED
 public:
  Ref<UIDragDropItemExtendTip> item;
  Ref<Object> place;

 protected:
  void OnEnable() override { StartRoutine(Drag()); }
  void OnDisable() override;

 private:
  Routine Drag();
  void Explain();
};
