#pragma once

#include "ui/UISelectWithArrow.h"

// Chooses a number: a count, a price, a level.
class UISelectWithArrowInt : public UISelectWithArrow<int> {
  REFLECTED
};
