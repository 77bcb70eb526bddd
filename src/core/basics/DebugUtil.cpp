/*
 * Reads the load mode at Start; the comparison ignores case and surrounding blanks.
 */
#include "core/basics/DebugUtil.h"

#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/device/Preferences.h"

REFLECT(DebugUtil, Component)

void DebugUtil::Start()
{
  IsLoadAll = Text::EqualsIgnoringCase(Text::Trim(Preferences::GetText("LOAD_MODE", "True")), "True");
}
