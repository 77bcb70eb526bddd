/*
 * Registers the drop area for reflection; it adds no fields.
 */
#include "production/workshops/UIDragDropContainerExtendTip.h"

#include "platform/base/Reflection.h"

REFLECT(UIDragDropContainerExtendTip, UIDragDropContainer)
