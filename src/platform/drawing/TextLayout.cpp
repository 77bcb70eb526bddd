/*
 * Arranges the letters of a marked-up text in lines and turns them into quads. Set measures the
 * letters, lets LineBreaks find the lines and stores all places. Fill, UrlAt and CaretBefore only
 * read these, so Set must come first. Places are relative to the upper left corner with y upwards,
 * so the lines run into negative y.
 */
#include "platform/drawing/TextLayout.h"

#include <algorithm>

#include "platform/drawing/Font.h"
#include "platform/drawing/LineBreaks.h"

float TextLayout::Style::lineWidth() const
{
  return std::max(1.0f, static_cast<float>(pixels) / 14);
}

void TextLayout::Set(const Markup& markup, const Style& newStyle)
{
  // Shared by all layouts to save memory, so only one Set may run at a time.
  static std::vector<float> advances;
  static std::vector<LineBreaks::Line> lines;
  style = newStyle;
  letters.clear();
  underlines.clear();
  links = markup.links;
  size = {};
  // Read before the first Get, so that a clearing during this call counts too.
  pageVersion = Font::pageVersion();  // if the page is cleared later, this layout is out of date
  Font& plain = Font::Of(style.font);
  Font& bold = Font::Of("700");
  advances.clear();
  for (const auto& letter : markup.letters) {
    Font& font = letter.isBold ? bold : plain;
    // A line break keeps an entry of 0, as `advances` must have the same indexes as the letters.
    advances.push_back(
        letter.character == '\n' ? 0 : font.Get(letter.character, style.pixels).advance + style.spacing);
  }
  LineBreaks::Find(markup.letters, advances, style.wrapWidth, lines);
  for (const LineBreaks::Line& line : lines) size.x = std::max(size.x, line.width);
  const float room = style.wrapWidth > 0 ? style.wrapWidth : size.x;
  const float lineHeight = plain.LineHeight(style.pixels);
  float top = 0;
  for (const LineBreaks::Line& line : lines) {
    // With an alignment of 0.5, a line of 60 in a room of 100 starts at 20.
    float pen = (room - line.width) * style.alignment;
    // Bold letters use the plain font's ascent too, so that both stand on the same base line.
    const float base = top - plain.Ascent(style.pixels);
    for (size_t i = line.begin; i < line.end; i++) {
      const auto& letter = markup.letters[i];
      Font& font = letter.isBold ? bold : plain;
      const Font::Glyph glyph = font.Get(letter.character, style.pixels);
      Letter placed{glyph.place, glyph.uv,        {},          {},
                    letter.tint, letter.isTinted, letter.link, static_cast<int>(i)};
      placed.cell = {pen, top - lineHeight, advances[i], lineHeight};
      placed.place.x += pen;
      placed.place.y += base;
      if (style.outline > 0 && glyph.place.width > 0) {
        const Font::Glyph& around = font.Get(letter.character, style.pixels, style.outline);
        placed.outlinePlace = {around.place.x + pen, around.place.y + base, around.place.width,
                               around.place.height};
        placed.outlineUv = around.uv;
      }
      if (letter.isUnderlined) {
        const float thick = style.lineWidth();
        // At 28 pixels this is 2 thick and lies from 4 to 2 below the base. It takes the full
        // advance, so that neighbouring pieces join.
        underlines.push_back({{pen, base - thick * 2, advances[i], thick}, placed.index});
      }
      letters.push_back(placed);
      pen += advances[i];
    }
    top -= lineHeight;
  }
  lineCount = static_cast<int>(lines.size());
  size.y = -top;
}

void TextLayout::Fill(Quads& quads, Vec2 upperLeft, float scale, Color color, Color outline, int count) const
{
  const auto put = [&](const Rect& place, const Rect& uv, const Color& shade) {
    if (place.width <= 0) return;
    quads.Add({upperLeft.x + place.x * scale, upperLeft.y + place.y * scale, place.width * scale,
               place.height * scale},
              uv, shade);
  };
  // A negative count shows everything. Otherwise it counts letters of the markup, not quads.
  const auto isShown = [&](const auto& part) { return count < 0 || part.index < count; };
  // All outlines come before the first letter, so that none covers a neighbour.
  if (style.outline > 0) {
    for (const Letter& letter : letters) {
      Color shade = outline;
      shade.a *= letter.tint.a * color.a;
      if (isShown(letter)) put(letter.outlinePlace, letter.outlineUv, shade);
    }
  }
  for (const Letter& letter : letters) {
    Color shade = letter.isTinted ? letter.tint : color;
    // The tint's alpha counts even for letters that take the rest from `color`.
    shade.a = letter.tint.a * color.a;
    if (isShown(letter)) put(letter.place, letter.uv, shade);
  }
  for (const Underline& line : underlines) {
    if (isShown(line)) put(line.place, Font::solidPlace(), color);
  }
}

std::string TextLayout::UrlAt(Vec2 point) const
{
  for (const Letter& letter : letters) {
    if (letter.link < 0) continue;
    const float slack = static_cast<float>(style.pixels) / 4;
    const Rect& place = letter.place;
    // At 20 pixels the area grows by 5 on each side. The point must be in the layout's own units,
    // without the scale and offset of Fill.
    const Rect wide{place.x - slack, place.y - slack, place.width + 2 * slack, place.height + 2 * slack};
    if (wide.Contains(point)) return links[static_cast<size_t>(letter.link)];
  }
  return "";
}

Rect TextLayout::CaretBefore(int index) const
{
  // An index without a placed letter takes the next one. After the last letter, the caret goes to
  // the right edge of its cell.
  const auto letter = std::ranges::find_if(letters, [&](const Letter& at) { return at.index >= index; });
  Rect caret{style.wrapWidth * style.alignment, -size.y, 0, size.y};  // in an empty text
  if (letter != letters.end()) {
    caret = letter->cell;
  } else if (!letters.empty()) {
    caret = letters.back().cell;
    caret.x = caret.right();
  }
  caret.width = style.lineWidth();
  // Centres the caret on the edge of the cell.
  caret.x -= caret.width / 2;
  return caret;
}
