/*
 * Registers a marker component that has no fields or behaviour of its own.
 */
#include "platform/input/TouchedAsSeen.h"

#include "platform/base/Reflection.h"

REFLECT(TouchedAsSeen, Component)
