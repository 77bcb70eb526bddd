#pragma once

#include <vector>

#include "core/basics/SingleInstance.h"
#include "ui/tips/ItemInfoTipUI.h"

// Gives tips to the cells of lists, whose items change often. A cell keeps its tip. Tips that aren't used any
// more get other cells.
class ItemInfoTipHelper : public SingleInstance<ItemInfoTipHelper> {
  REFLECTED
 public:
  Ref<ItemInfoTipUI> BindTarget(const Ref<Object>& target, int itemDefId, Vec3 posOffset);
  void UnbindTarget(const Ref<ItemInfoTipUI>& itemInfoTipUI);

 private:
  void OnPress(Object* go, bool isPressed);
  void OnClick(Object* go);
  Ref<ItemInfoTipUI> Find(const Object* target) const;
  Ref<ItemInfoTipUI> Take();

  std::vector<Ref<ItemInfoTipUI>> tips_;  // those without a target aren't used
};
