/*
 * Registers the drop container for reflection, with UIDragDropContainer as its base.
 */
#include "map/catalogue/UIDragDropContainerExtendTip.h"

#include "platform/base/Reflection.h"

REFLECT(UIDragDropContainerExtendTip, UIDragDropContainer)
