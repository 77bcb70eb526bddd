#include "platform/widgets/Row.h"

#include <utility>
#include <vector>

#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"

REFLECT(Row, Component, gap)

void Row::LayOut()
{
  std::vector<std::pair<Object*, float>> shown;
  float whole = -gap;
  for (Object* child : object()->children()) {
    const auto widget = child->activeSelf() ? child->Get<Widget>() : Ref<Widget>();
    if (!widget) continue;
    const auto label = RefCast<Label>(widget);
    shown.emplace_back(child, label ? label->textSize().x : static_cast<float>(widget->width));
    whole += shown.back().second + gap;
  }
  float left = -whole / 2;
  for (const auto& [child, width] : shown) {
    child->localPosition.x = left + width / 2;
    left += width + gap;
  }
}
