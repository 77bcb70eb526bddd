#pragma once

#include "ui/UIDragDropContainer.h"

// Where a `UIDragDropItemExtendTip` counts as dropped.
class UIDragDropContainerExtendTip : public UIDragDropContainer {
  REFLECTED
};
