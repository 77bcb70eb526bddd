#include "ui/dialogs/UISelectWithArrowInt.h"

#include "platform/base/Reflection.h"

REFLECT(UISelectWithArrowInt, ArrowSelector)
