#pragma once

#include "ui/drag/UIDragDropContainer.h"

// The area in which a `UIDragDropItemExtendTip` must be released to count as dropped.
class UIDragDropContainerExtendTip : public UIDragDropContainer {
  REFLECTED
};
