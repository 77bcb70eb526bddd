#pragma once

#include "ui/dialogs/UISelectWithArrow.h"

// Lets the player choose a number, such as a count, a price or a level.
class UISelectWithArrowInt : public UISelectWithArrow<int> {
  REFLECTED
};
