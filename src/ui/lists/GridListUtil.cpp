/*
 * Centers a grid by moving it against the middle of its content, measured in the grid's own space.
 */
#include "ui/lists/GridListUtil.h"

#include "platform/widgets/Ui.h"

void GridListUtil::CenterGridList(const Ref<Object>& grid, ScrollView::Move direction)
{
  if (!grid) return;
  const Bounds content = Ui::WidgetBounds(*grid, *grid);
  if (content.empty()) return;
  const Vec3 middle = content.center();
  // Content from 0 down to -300 has its middle at -150, so the grid goes to 150.
  if (direction == ScrollView::Move::Vertical) grid->localPosition.y = -middle.y;
  if (direction == ScrollView::Move::Horizontal) grid->localPosition.x = -middle.x;
}
