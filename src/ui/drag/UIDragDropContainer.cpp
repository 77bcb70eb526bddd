/*
 * Registers the container; `reparentTarget` may be left empty.
 */
#include "ui/drag/UIDragDropContainer.h"

#include "platform/base/Reflection.h"

REFLECT(UIDragDropContainer, Component, OPTIONAL(reparentTarget))
