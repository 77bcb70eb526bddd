#pragma once

#include "ui/UITipHelper.h"

// Says in a layout where the tip of an item is bound, and which one.
class TipsBehaviour : public Component {
  REFLECTED
 public:
  Ref<Object> go;
  UITipHelper::TipType tipType = UITipHelper::TipType::Normal;
  Vec2 offset;

  void Set(int itemdefid);
};
