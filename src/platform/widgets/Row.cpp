/*
 * Places the widgets of the children in a centred row, again in each frame, so that it follows
 * changed texts and hidden children.
 */
#include "platform/widgets/Row.h"

#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"

REFLECT(Row, Component, gap)

namespace {

// Below 0 when the child needs no space.
float WidthOf(const Object& child)
{
  const auto widget = child.activeSelf() ? child.Get<Widget>() : Ref<Widget>();
  if (!widget) return -1;
  const auto label = RefCast<Label>(widget);
  return label ? label->textSize().x : static_cast<float>(widget->width);
}

}  // namespace

void Row::LayOut()
{
  // There is one gap less than there are widgets. Widths of 20 and 40 with a gap of 6 make 66,
  // with the centres at -23 and 13.
  float whole = -gap;
  for (const Object* child : object()->children()) {
    const float width = WidthOf(*child);
    if (width >= 0) whole += width + gap;
  }
  float left = -whole / 2;
  for (Object* child : object()->children()) {
    const float width = WidthOf(*child);
    if (width < 0) continue;
    child->localPosition.x = left + width / 2;
    left += width + gap;
  }
}
