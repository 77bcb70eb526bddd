#pragma once

#include "ui/tips/UITipHelper.h"

// Used in layouts: gives an object the tip of an item.
class TipsBehaviour : public Component {
  REFLECTED
 public:
  Ref<Object> go;
  UITipHelper::TipType tipType = UITipHelper::TipType::Normal;
  Vec2 offset;

  void Set(int itemdefid);
};
