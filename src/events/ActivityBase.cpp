/*
 * Supplies the reflection data of the base view, with Component as its parent.
 */
#include "events/ActivityBase.h"

#include "events/SignInPanel.h"
#include "platform/base/Reflection.h"

REFLECT(ActivityBase, Component)
