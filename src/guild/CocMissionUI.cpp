/*
 * Only registers the class for reflection, since its methods are inline in the header.
 */
#include "guild/CocMissionUI.h"

#include "platform/base/Reflection.h"

REFLECT(CocMissionUI, COCSubUI)
