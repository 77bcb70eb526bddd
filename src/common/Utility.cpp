/*
 * Switches input for keys and map items together, and walks the cells of a rectangle given by two
 * corners in whatever order.
 */
#include "common/Utility.h"

#include <algorithm>

#include "platform/sprites/TouchItem.h"
#include "platform/widgets/Ui.h"

void Utility::DisablePlayerInput()
{
  Ui::controllerInput = false;
  TouchItems::enabled = false;
}

void Utility::EnablePlayerInput()
{
  Ui::controllerInput = true;
  TouchItems::enabled = true;
}

void Utility::ForeachStart2End(const Grid& s, const Grid& e, const std::function<bool(const Grid&)>& callback)
{
  // Corners (3, 1) and (2, 2) give (2, 1), (2, 2), (3, 1), (3, 2).
  for (int x = std::min(s.X(), e.X()); x <= std::max(s.X(), e.X()); x++) {
    for (int y = std::min(s.Y(), e.Y()); y <= std::max(s.Y(), e.Y()); y++) {
      if (!callback({x, y})) return;
    }
  }
}
