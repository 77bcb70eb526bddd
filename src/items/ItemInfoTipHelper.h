#pragma once

// Not built yet: explains items where a finger rests on them.

#include "core/Singleton.h"
#include "items/ItemInfoTipUI.h"
#include "platform/base/Vector.h"
#include "platform/scene/Object.h"

class ItemInfoTipHelper : public SingletonProvider<ItemInfoTipHelper> {
 public:
  Ref<ItemInfoTipUI> BindTarget(const Ref<Object>& target, int itemDefId, Vec3 posOffset) { return {}; }
  void UnbindTarget(const Ref<ItemInfoTipUI>& itemInfoTipUI) {}
};
