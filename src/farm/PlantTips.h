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

  // The tip lies beside the seed's icon.
  void Open(int seedId, const Ref<Object>& icon, Vec3 offset, int unlockLevel, bool isCollected);
  void Hide() { object()->SetActive(false); }
};
