#include "platform/sprites/MapText.h"

#include "platform/base/Reflection.h"
#include "platform/drawing/Font.h"

REFLECT(MapText, Renderer, text, font, characterSize, wrapWidth, maxChars, pivot, outline)

namespace {

// Letters are always drawn in this size and then scaled, so that zooming doesn't need new ones.
constexpr int letterPixels = 32;

}  // namespace

const TextLayout& MapText::Layout() const
{
  TextLayout::Style style;
  style.font = font;
  style.pixels = letterPixels;
  style.outline = outline.a > 0 ? letterPixels / 10 : 0;
  style.wrapWidth = static_cast<float>(wrapWidth) / 100 / characterSize * letterPixels;
  style.alignment = PivotOffset(pivot).x;
  if (!(style == layout_.style) || madeFor_ != text || layout_.pageVersion != Font::pageVersion()) {
    layout_.Set(Markup::Read(text), style);
    madeFor_ = text;
  }
  return layout_;
}

Bounds MapText::localBounds() const
{
  Bounds bounds;
  if (text.empty()) return bounds;
  const Vec2 size = Layout().size * (characterSize / letterPixels);
  const Vec2 offset = PivotOffset(pivot);
  bounds.Add({-size.x * offset.x, -size.y * offset.y});
  bounds.Add({size.x * (1 - offset.x), size.y * (1 - offset.y)});
  return bounds;
}

TexturePtr MapText::shownTexture() const
{
  return Font::page();
}

void MapText::OnFill(Quads& quads)
{
  const Bounds place = localBounds();
  if (place.empty()) return;
  const TextLayout& layout = Layout();
  const float scale = characterSize / letterPixels;
  // Lines are aligned inside `wrapWidth`, which may be wider than the widest line.
  const float spare = std::max(0.0f, layout.style.wrapWidth - layout.size.x) * layout.style.alignment;
  layout.Fill(quads, {place.min.x - spare * scale, place.max.y}, scale, color, outline, maxChars);
}
