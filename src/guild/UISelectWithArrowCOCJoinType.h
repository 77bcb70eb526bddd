#pragma once

#include "items/COCTypes.h"
#include "ui/UISelectWithArrow.h"

// Chooses who may join a guild.
class UISelectWithArrowCOCJoinType : public UISelectWithArrow<COCJoinType> {
  REFLECTED
};
