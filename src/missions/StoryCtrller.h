/*
 * Declares a building controller that adds to the usual click.
 */
#pragma once

#include "building/ConstructionCtrller2.h"

// The travel office.
class StoryCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  void _OnClicked(int state) override;
};
