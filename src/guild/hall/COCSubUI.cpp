/*
 * Puts the scroll lists inside a guild view one step above the given depth, so 10 gives 11.
 */
#include "guild/hall/COCSubUI.h"

#include "platform/base/Reflection.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/ScrollView.h"

REFLECT(COCSubUI, Component)

void COCSubUI::RecalcDepth(int baseDepth)
{
  for (const auto& list : object()->GetInChildren<ScrollView>()) list->panel()->depth = baseDepth + 1;
}
