#include "guild/hall/COCSubUI.h"

#include "platform/base/Reflection.h"

REFLECT(COCSubUI, Component)
