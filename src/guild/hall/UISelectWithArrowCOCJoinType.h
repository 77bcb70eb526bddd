#pragma once

#include "items/town/COCTypes.h"
#include "ui/dialogs/UISelectWithArrow.h"

// Chooses who may join a guild.
class UISelectWithArrowCOCJoinType : public UISelectWithArrow<COCJoinType> {
  REFLECTED
};
