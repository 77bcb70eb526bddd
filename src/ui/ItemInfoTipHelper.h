#pragma once

#include <vector>

#include "core/SingleInstance.h"
#include "ui/ItemInfoTipUI.h"

// Binds tips to the cells of lists, which take other items all the time: a cell keeps its tip, and what is
// unbound is used again.
class ItemInfoTipHelper : public SingleInstance<ItemInfoTipHelper> {
  REFLECTED
 public:
  Ref<ItemInfoTipUI> BindTarget(const Ref<Object>& target, int itemDefId, Vec3 posOffset);
  void UnbindTarget(const Ref<ItemInfoTipUI>& itemInfoTipUI);

 private:
  void OnPress(Object* go, bool isPressed);
  Ref<ItemInfoTipUI> Find(const Object* target) const;
  Ref<ItemInfoTipUI> Take();

  std::vector<Ref<ItemInfoTipUI>> tips;  // unbound ones have no target
};
