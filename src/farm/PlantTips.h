#pragma once

#include "config/data/ground.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"

// Shows what a seed becomes and how long it grows, while a finger rests on it.
class PlantTips : public Component {
  REFLECTED
 public:
  Ref<Label> nameTxt, descTxt, timeTxt, m_LockContent;
  Ref<Object> Time;

  void Open(const Vd_plant_cropConfig& seed, Vec3 place);
  void Hide() { object()->SetActive(false); }
};
