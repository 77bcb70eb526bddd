#pragma once

#include "ui/dialogs/UISelectWithArrow.h"

// Lets the player choose a number, such as a count, a price or a level.
class UISelectWithArrowInt : public UISelectWithArrow<int> {
  REFLECTED
 public:
  // Only for scripts. They can't make the one of the template.
  using ParamOfTemplate = UISelectWithArrow<int>::ShowParam;
  struct ShowParam : ParamOfTemplate {
    REFLECTED_RECORD
  };
};
