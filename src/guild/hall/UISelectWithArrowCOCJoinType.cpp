/*
 * Registers the join type selector for reflection; its behaviour comes from its base.
 */
#include "guild/hall/UISelectWithArrowCOCJoinType.h"

#include "platform/base/Reflection.h"

REFLECT(UISelectWithArrowCOCJoinType, ArrowSelector)
