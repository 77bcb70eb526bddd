#include "ui/parts/Overhead.h"

#include <algorithm>

#include "engine/tools/TopBar.h"
#include "platform/base/Clock.h"
#include "platform/input/TouchCamera.h"
#include "platform/widgets/Ui.h"
#include "platform/widgets/Widget.h"

namespace {

// This takes only a moment, wherever the thing stops. A bubble that stays half faded would look as if it
// couldn't be tapped. `room` is the part of the thing that can be seen under the counters.
void Fade(Widget& body, float room)
{
  constexpr float seconds = 0.15f, near = 40;
  const float alpha = room > 0 ? 1 : 0, step = room > -near ? Clock::delta / seconds : 1;
  body.color.a = std::clamp(alpha, body.color.a - step, body.color.a + step);
}

}  // namespace

void Overhead::Place(Object& widget, Vec2 screenPoint)
{
  constexpr float thing = 160;  // the usual height of a thing at a zoom of 1
  const auto town = TouchCamera::main();
  const auto body = widget.Get<Widget>();
  const float unit = 1 / Ui::pixelSize(), edge = TopBar::LowerEdge();
  const float room = (edge - screenPoint.y) / unit + (town ? thing * town->zoom() : 0);
  if (body) Fade(*body, room);
  if (body ? body->color.a > 0 : room > 0) {
    const float height = std::max(0.0f, Ui::WidgetBounds(widget, widget).max.y * widget.localScale.y);
    screenPoint.y = std::min(screenPoint.y, edge - height * unit);
  } else {
    screenPoint.y = 2 * static_cast<float>(Screen::height);  // where it takes no taps
  }
  const Vec3 place = Ui::ScreenToParent(screenPoint, widget);
  widget.localPosition = {place.x, place.y, widget.localPosition.z};
}
