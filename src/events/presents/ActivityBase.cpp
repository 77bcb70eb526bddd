/*
 * Registers the base view for reflection, without listing any fields.
 */
#include "events/presents/ActivityBase.h"

#include "events/presents/SignInPanel.h"
#include "platform/base/Reflection.h"

REFLECT(ActivityBase, Component)
