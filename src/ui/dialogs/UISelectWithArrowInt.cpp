/*
 * Registers the number selector and the fields that scripts can set in its parameters.
 */
#include "ui/dialogs/UISelectWithArrowInt.h"

#include "platform/base/Reflection.h"

REFLECT(UISelectWithArrowInt, ArrowSelector)
REFLECT_RECORD(UISelectWithArrowInt::ShowParam, items, defaultValue, resetToDefault, idxStep, quickIdxStep,
               autoDisableArrow, whyNoMore)
