/*
 * Registers the component and its interval for access by name.
 */
#include "engine/tools/ShowFPS.h"

#include "platform/base/Reflection.h"

REFLECT(ShowFPS, Component, f_UpdateInterval)
