#include "ui/parts/Overhead.h"

#include <algorithm>

#include "engine/tools/TopBar.h"
#include "platform/input/TouchCamera.h"
#include "platform/widgets/Ui.h"
#include "platform/widgets/Widget.h"

void Overhead::Place(Object& widget, Vec2 screenPoint)
{
  constexpr float fading = 40, thing = 160;  // the usual height of a thing at a zoom of 1
  const auto town = TouchCamera::main();
  const float unit = 1 / Ui::pixelSize(), edge = TopBar::LowerEdge();
  // How far the thing below the point can be seen under the counters, in units of windows.
  const float room = (edge - screenPoint.y) / unit + (town ? thing * town->zoom() : 0);
  if (room > 0) {
    const float height = std::max(0.0f, Ui::WidgetBounds(widget, widget).max.y * widget.localScale.y);
    screenPoint.y = std::min(screenPoint.y, edge - height * unit);
  }
  const Vec3 place = Ui::ScreenToParent(screenPoint, widget);
  widget.localPosition = {place.x, place.y, widget.localPosition.z};
  if (const auto body = widget.Get<Widget>()) body->color.a = std::clamp(room / fading, 0.0f, 1.0f);
}
