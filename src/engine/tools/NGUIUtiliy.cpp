/*
 * Converts the pointer's position from the screen to the world, then into a widget's own space to
 * test it against the widget's area.
 */
#include "engine/tools/NGUIUtiliy.h"

Vec3 NGUIUtiliy::WorldMousePosition()
{
  const Vec3 point(ScreenMousePosition());
  return Ui::camera() ? Ui::camera()->ScreenToWorld(point) : point;
}

bool NGUIUtiliy::isMouseOverMe(const Ref<Widget>& me)
{
  return me && me->place().Contains(me->object()->ToLocal(WorldMousePosition()).xy());
}
