/*
 * Registers the named window parts and their fields for reflection.
 */
#include "engine/scripts/UILuaOutlet.h"

#include "platform/base/Reflection.h"

REFLECT_RECORD(KelFramework::UILuaOutlet::OutletInfo, Name, ComponentType, Object)
REFLECT(KelFramework::UILuaOutlet, Component, OutletInfos)
