/*
 * Registers the component for reflection, with `scrollView` as optional.
 */
#include "platform/widgets/DragScroll.h"

#include "platform/base/Reflection.h"

REFLECT(DragScroll, Component, OPTIONAL(scrollView))
