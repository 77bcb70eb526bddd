#include "platform/widgets/Cover.h"

#include <algorithm>

#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Sprite.h"

REFLECT(Cover, Component)

void Cover::Fit()
{
  const auto picture = object()->Get<Sprite>();
  if (!picture || picture->width <= 0 || picture->height <= 0) return;
  const float height = Screen::uiHeight();
  const float width = height * static_cast<float>(Screen::width) / static_cast<float>(Screen::height);
  const float scale = std::max(
      {1.0f, width / static_cast<float>(picture->width), height / static_cast<float>(picture->height)});
  object()->localScale = {scale, scale, 1};
}
