/*
 * Registers the container for reflection, with `reparentTarget` as an optional field.
 */
#include "ui/UIDragDropContainer.h"

#include "platform/base/Reflection.h"

REFLECT(UIDragDropContainer, Component, OPTIONAL(reparentTarget))
