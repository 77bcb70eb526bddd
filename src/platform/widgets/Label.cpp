/*
 * Turns a text into placed letters and draws them as quads. `SetText` keeps the given and the
 * shown text; the letters are arranged when something asks `Layout` for them, which is at once for
 * the fits that set the widget's size. `Layout` compares the current values with those in `made_`,
 * and only after a difference reads the marks and fits the text into the widget. Layouts are in
 * pixels, with y going from 0 at the top to negative values. `made_.pixelsPerUnit` converts them
 * to units and is only current after a call of `Layout`.
 */
#include "platform/widgets/Label.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Reflection.h"
#include "platform/drawing/Font.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Object.h"

REFLECT(Label, Widget, textModifier, font, fontSize, spacing, alignment, fit, outline, isAmount, isPlain,
        (text, PROPERTY(text, SetText)))

namespace {

// Whether a line ends within a Latin word or a number.
bool BreaksWord(const Markup& markup, const TextLayout& layout)
{
  const auto isInWord = [&](int i) {
    const char32_t character = markup.letters[static_cast<size_t>(i)].character;
    // Characters from 0x2000 on, such as Chinese and Japanese ones, don't count, so a line may end
    // between them.
    return character > ' ' && character < 0x2000;
  };
  for (size_t i = 1; i < layout.letters.size(); i++) {
    const TextLayout::Letter &before = layout.letters[i - 1], &letter = layout.letters[i];
    // A new line starts further left. If a line break stood between the two letters, the index
    // would jump by 2, and no word is broken.
    const bool isNewLine = letter.place.x < before.place.x && letter.index == before.index + 1;
    if (isNewLine && isInWord(before.index) && isInWord(letter.index)) return true;
  }
  return false;
}

bool IsPure(float shade, float other, float another)
{
  // (1, 0.2, 0) counts as pure, but an orange of (1, 0.5, 0) doesn't.
  return shade > 0.9f && std::max(other, another) < 0.3f;
}

}  // namespace

void Label::SetText(std::string text)
{
  text_ = std::move(text);
  // The number stands for the text in `Made`, so setting an equal text also arranges the letters
  // again.
  textNumber_++;
  shown_ = textModifier ? textModifier(text_) : text_;
  if (fit == Fit::Free || fit == Fit::Height) Layout();  // calculate the new size now
}

Vec2 Label::textSize() const
{
  const TextLayout& layout = Layout();
  return layout.size / made_.pixelsPerUnit;
}

float Label::letterSize() const
{
  return static_cast<float>(Layout().style.pixels) / made_.pixelsPerUnit;
}

int Label::letterCount() const
{
  const auto& letters = Layout().letters;
  // Without letters for line breaks, although these are counted.
  return letters.empty() ? 0 : letters.back().index + 1;
}

std::string Label::UrlAt(Vec3 world) const
{
  const TextLayout& layout = Layout();
  const Vec2 point = object()->ToLocal(world).xy() - UpperLeft(layout);
  return layout.UrlAt(point * made_.pixelsPerUnit);
}

Rect Label::CaretPlace() const
{
  // `Layout` has to run first, because `FromLayout` reads `layout_` and `made_` without refreshing
  // them.
  return FromLayout(Layout().CaretBefore(caret));
}

Rect Label::FromLayout(const Rect& place) const
{
  const Vec2 corner = UpperLeft(layout_);
  const float unit = 1 / made_.pixelsPerUnit;
  return {corner.x + place.x * unit, corner.y + place.y * unit, place.width * unit, place.height * unit};
}

Bounds Label::localBounds() const
{
  if (shown_.empty() && caret < 0) return {};
  // With `Fit::Free` or `Fit::Height` this may change the size of the widget, so it comes before
  // the bounds are calculated from it.
  Layout();
  return Widget::localBounds();
}

TexturePtr Label::shownTexture() const
{
  return Font::page();
}

void Label::OnFill(Quads& quads)
{
  const TextLayout& layout = Layout();
  layout.Fill(quads, UpperLeft(layout), 1 / made_.pixelsPerUnit, color, outline, shownLetters);
  if (caret >= 0) quads.Add(CaretPlace(), Font::solidPlace(), color);
  for (int i = underlineBegin; i < underlineEnd && i < static_cast<int>(layout.letters.size()); i++) {
    const Rect& cell = layout.letters[static_cast<size_t>(i)].cell;
    const Rect line{cell.x, cell.y, cell.width, layout.style.lineWidth()};
    quads.Add(FromLayout(line), Font::solidPlace(), color);
  }
  onPostFill(this, 0, quads);
}

Vec2 Label::UpperLeft(const TextLayout& layout) const
{
  const Rect where = place();
  const Vec2 size = layout.size / made_.pixelsPerUnit;
  const float across = static_cast<float>(alignment) / 2;
  // Wrapped lines are aligned within the wrap width by their style, so this width counts here and
  // not that of the longest line.
  const float wide = layout.style.wrapWidth > 0 ? layout.style.wrapWidth / made_.pixelsPerUnit : size.x;
  // In a widget 40 high with a pivot of 0.5, a text 30 high begins 10 * 0.5 = 5 below the top.
  return {where.x + (where.width - wide) * across,
          where.top() - (where.height - size.y) * (1 - pivotOffset().y)};
}

// Arranges the letters again if something has changed.
const TextLayout& Label::Layout() const
{
  const float pixelsPerUnit = static_cast<float>(Screen::height) / Screen::uiHeight();
  Made now{textNumber_, font, fontSize,      spacing,   width,         height,
           alignment,   fit,  outline.a > 0, isLight(), pixelsPerUnit, Font::pageVersion()};
  // A new label has 0 pixels per unit in `made_`, so its first call arranges the letters.
  if (now == made_) return layout_;
  static Markup markup;
  Read(markup);
  if (isAmount) markup.GroupDigits();
  LayOut(markup, pixelsPerUnit);
  // The getters are const, but two of the fits write the size of the widget.
  auto* self = const_cast<Label*>(this);
  const Vec2 size = layout_.size / pixelsPerUnit;
  if (fit == Fit::Free) self->width = static_cast<int>(std::ceil(size.x));
  if (fit == Fit::Free || fit == Fit::Height) self->height = static_cast<int>(std::ceil(size.y));
  // The new size must be stored. Otherwise the next call would find a difference and arrange
  // everything again.
  now.width = width;
  now.height = height;
  made_ = std::move(now);
  return layout_;
}

// Light text is used on a dark background.
bool Label::isLight() const
{
  return color.r + color.g + color.b > 1.5f;
}

// Texts mark numbers with pure red and green, which are hard to read, so others replace them. They also mark
// as white what is on a light background here. There it gets the label's own colour.
void Label::Read(Markup& markup) const
{
  if (isPlain) {
    markup = Markup::Plain(shown_);
    return;
  }
  markup.Set(shown_);
  if (isAmount) markup.WriteTimes();
  static const Color redOnDark = Color::FromHex("ff8a7a"), redOnLight = Color::FromHex("cf2a1b"),
                     greenOnDark = Color::FromHex("b5e866"), greenOnLight = Color::FromHex("37741a");
  for (Markup::Letter& letter : markup.letters) {
    if (!letter.isTinted) continue;
    const auto [red, green, blue, alpha] = letter.tint;
    if (IsPure(red, green, blue)) {
      letter.tint = isLight() ? redOnDark : redOnLight;
    } else if (IsPure(green, red, blue)) {
      letter.tint = isLight() ? greenOnDark : greenOnLight;
    } else if (red + green + blue == 3 && !isLight()) {
      letter.isTinted = false;
    }
    // The replacements bring their own alpha, so the one from the text is put back.
    letter.tint.a = alpha;
  }
}

void Label::LayOut(Markup& markup, float pixelsPerUnit) const
{
  const auto style = [&](float size) {
    TextLayout::Style style;
    style.font = font;
    style.pixels = std::max(6, static_cast<int>(std::lround(size * pixelsPerUnit)));
    // A size of 24 at 1.5 pixels per unit gives letters of 36 pixels with an outline of 4.
    style.outline = outline.a > 0 ? std::max(1, static_cast<int>(std::lround(size * pixelsPerUnit / 10))) : 0;
    style.spacing = static_cast<float>(spacing) * pixelsPerUnit;
    style.wrapWidth = fit == Fit::Free ? 0 : static_cast<float>(width) * pixelsPerUnit;
    style.alignment = static_cast<float>(alignment) / 2;
    return style;
  };
  auto size = static_cast<float>(fontSize);
  TextLayout& layout = layout_;
  layout.Set(markup, style(size));
  const float room = static_cast<float>(height) * pixelsPerUnit;
  if (fit == Fit::Shrink) {
    // A single line may be slightly higher than the widget. Several lines must fit, and a long word gets
    // smaller before it is broken.
    const auto isTooLarge = [&] {
      const float wide = static_cast<float>(width) * pixelsPerUnit;
      // The width has a tolerance of one pixel. From 70% of `fontSize` downwards, which is 16.8
      // for 24, a broken word is accepted.
      return (layout.lineCount > 1 && layout.size.y > room) || layout.size.x > wide + 1 ||
             (size > static_cast<float>(fontSize) * 0.7f && BreaksWord(markup, layout));
    };
    if (isAmount && isTooLarge()) {
      // The digits in `markup` are already grouped, so the short form is made from a fresh
      // reading.
      Read(markup);
      markup.ShortenNumbers();
      markup.GroupDigits();
      layout.Set(markup, style(size));
    }
    while (isTooLarge() && size > 8) {
      // From 24 it goes to 22.56, but from 12 to 11, as a step is at least 1 until 8 is reached.
      // There it ends, even if the text still doesn't fit.
      size = std::max(8.0f, std::min(size - 1, size * 0.94f));
      layout.Set(markup, style(size));
    }
  } else if (fit == Fit::Clip) {
    const float lineHeight = layout.size.y / static_cast<float>(layout.lineCount);
    // With a room of 50 and lines of 20, two lines stay and `lowest` is -40. The first line stays
    // even in a widget that is lower than a line.
    const float lowest = -std::max(1.0f, std::floor(room / lineHeight)) * lineHeight;
    std::erase_if(layout.letters, [&](const auto& letter) { return letter.place.top() < lowest; });
    layout.size.y = std::min(layout.size.y, -lowest);
  }
}
