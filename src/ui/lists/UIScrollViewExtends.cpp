/*
 * Sends a scroll view back to its beginning, then clears what is left of its position and clipping
 * on the chosen axes.
 */
#include "ui/lists/UIScrollViewExtends.h"

#include "platform/scene/Object.h"
#include "platform/widgets/Panel.h"

void UIScrollViewExtends::ResetPositionEx(const Ref<ScrollView>& sv, bool resetOffsetX, bool resetOffsetY)
{
  if (!sv) return;
  sv->ResetPosition();
  const auto panel = sv->panel();
  // A reference, so the lines below move the object itself.
  Vec3& place = sv->object()->localPosition;
  if (resetOffsetX) {
    place.x = 0;
    if (panel) panel->clipOffset.x = 0;
  }
  if (resetOffsetY) {
    place.y = 0;
    if (panel) panel->clipOffset.y = 0;
  }
}
