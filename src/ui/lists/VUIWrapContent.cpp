/*
 * Sets up a wrapping list at its start and keeps lines after the last index out of updates and out
 * of sight.
 */
#include "ui/lists/VUIWrapContent.h"

#include "platform/base/Reflection.h"
#include "platform/widgets/Panel.h"

REFLECT(VUIWrapContent, WrapList)

void VUIWrapContent::Start()
{
  SortByName();
  WrapContent();
  if (panel_) panel_->onClipMove = {this, &VUIWrapContent::OnClipMove};
  firstTime = false;
}

void VUIWrapContent::UpdateItem(Object* item, int index)
{
  if (maxIndex >= index) WrapList::UpdateItem(item, index);
}

bool VUIWrapContent::IsShown(int place, float distance, float viewSize) const
{
  return maxIndex >= place && WrapList::IsShown(place, distance, viewSize);
}
