#include "platform/drawing/TextLayout.h"

#include <algorithm>

#include "platform/drawing/Font.h"

namespace {

// Whether the script allows a line break between any two letters.
bool BreaksAnywhere(char32_t character)
{
  return (character >= 0x2e80 && character <= 0x9fff) || (character >= 0xac00 && character <= 0xd7a3) ||
         (character >= 0xf900 && character <= 0xfaff) || (character >= 0xff00 && character <= 0xff60);
}

// No line begins with these.
bool IsClosing(char32_t character)
{
  static constexpr std::u32string_view closing = U"，。！？；：、）》」』】〉”’…—～·％,.!?;:)%";
  return closing.find(character) != closing.npos;
}

// No line ends with these.
bool IsOpening(char32_t character)
{
  static constexpr std::u32string_view opening = U"（《「『【〈“‘(";
  return opening.find(character) != opening.npos;
}

// Also where a word is broken, punctuation stays with the letter that it belongs to.
bool MayBreakWord(const std::vector<Markup::Letter>& letters, size_t i)
{
  return !IsClosing(letters[i].character) && !IsOpening(letters[i - 1].character);
}

// Whether a new line may begin with letter `i`. Latin words and numbers stay whole, and a number stays with
// the Chinese word that it counts: "10 级".
bool MayBreakBefore(const std::vector<Markup::Letter>& letters, size_t i)
{
  const char32_t previous = letters[i - 1].character, next = letters[i].character;
  if (next == ' ' || !MayBreakWord(letters, i)) return false;
  if (BreaksAnywhere(next)) {
    const bool isAfterBlank = previous == ' ' && i > 1;
    return !letters[isAfterBlank ? i - 2 : i - 1].isDigit();
  }
  return previous == ' ' || BreaksAnywhere(previous);
}

struct Line {
  size_t begin, end;  // the first letter, and the one after the last
  float width;
};

// Chinese lines may end within a word. So if the last line of a paragraph begins in the middle of a clause,
// the whole clause moves into it, as far as it fits. Else some letters move, so that none stands there alone.
void FillLastLine(const Markup& markup, const std::vector<float>& advances, float wrapWidth, Line& before,
                  Line& last)
{
  constexpr size_t fewest = 4;
  const auto& letters = markup.letters;
  const auto beginsClause = [&](size_t i) {
    const char32_t previous = letters[i - 1].character;
    return previous > 0x7f && IsClosing(previous) && MayBreakBefore(letters, i);
  };
  Line shorter = before, longer = last;
  bool isEnough = !BreaksAnywhere(letters[last.begin].character);
  float moved = 0;
  for (size_t i = before.end; i > before.begin; i--) {
    if (i < before.end) moved += advances[i];
    if (last.width + moved > wrapWidth || before.width - moved < wrapWidth / 4) break;
    const bool isClause = beginsClause(i);
    if (!isClause && (isEnough || last.end - i < fewest || !MayBreakBefore(letters, i))) continue;
    shorter = {before.begin, i, before.width - moved};
    longer = {i, last.end, last.width + moved};
    isEnough = true;
    if (isClause) break;
  }
  before = shorter;
  last = longer;
}

void BreakLines(const Markup& markup, const std::vector<float>& advances, float wrapWidth,
                std::vector<Line>& lines)
{
  lines.clear();
  const auto& letters = markup.letters;
  size_t begin = 0, lastBreak = 0, paragraph = 0;
  float width = 0, widthAtBreak = 0;
  const auto endParagraph = [&](size_t end) {
    lines.push_back({begin, end, width});
    const size_t count = lines.size();
    if (count - paragraph > 1) FillLastLine(markup, advances, wrapWidth, lines[count - 2], lines[count - 1]);
    paragraph = count;
  };
  for (size_t i = 0; i < letters.size(); i++) {
    const char32_t character = letters[i].character;
    if (character == '\n') {
      endParagraph(i);
      begin = lastBreak = i + 1;
      width = widthAtBreak = 0;
      continue;
    }
    if (i > begin && MayBreakBefore(letters, i)) {
      lastBreak = i;
      widthAtBreak = width;
    }
    if (wrapWidth > 0 && width + advances[i] > wrapWidth + 0.5f && character != ' ' && i > begin) {
      // A word that is longer than a line is broken where the line ends.
      if (lastBreak <= begin) {
        lastBreak = i;
        widthAtBreak = width;
        while (lastBreak > begin + 1 && !MayBreakWord(letters, lastBreak))
          widthAtBreak -= advances[--lastBreak];
      }
      lines.push_back({begin, lastBreak, widthAtBreak});
      begin = lastBreak;
      width -= widthAtBreak;
      widthAtBreak = 0;
    }
    width += advances[i];
  }
  endParagraph(letters.size());
  // Blanks at the end of a line don't count for its width.
  for (Line& line : lines) {
    for (size_t i = line.end; i > line.begin && letters[i - 1].character == ' '; i--)
      line.width -= advances[i - 1];
  }
}

}  // namespace

void TextLayout::Set(const Markup& markup, const Style& newStyle)
{
  static std::vector<float> advances;
  static std::vector<Line> lines;
  style = newStyle;
  letters.clear();
  underlines.clear();
  links = markup.links;
  size = {};
  pageVersion = Font::pageVersion();  // if the page is cleared later, this layout is out of date
  Font& plain = Font::Of(style.font);
  Font& bold = Font::Of("700");
  advances.clear();
  for (const auto& letter : markup.letters) {
    Font& font = letter.isBold ? bold : plain;
    advances.push_back(
        letter.character == '\n' ? 0 : font.Get(letter.character, style.pixels).advance + style.spacing);
  }
  BreakLines(markup, advances, style.wrapWidth, lines);
  for (const Line& line : lines) size.x = std::max(size.x, line.width);
  const float room = style.wrapWidth > 0 ? style.wrapWidth : size.x;
  const float lineHeight = plain.LineHeight(style.pixels);
  float top = 0;
  for (const Line& line : lines) {
    float pen = (room - line.width) * style.alignment;
    const float base = top - plain.Ascent(style.pixels);
    for (size_t i = line.begin; i < line.end; i++) {
      const auto& letter = markup.letters[i];
      Font& font = letter.isBold ? bold : plain;
      const Font::Glyph glyph = font.Get(letter.character, style.pixels);
      Letter placed{glyph.place, glyph.uv,        {},          {},
                    letter.tint, letter.isTinted, letter.link, static_cast<int>(i)};
      placed.place.x += pen;
      placed.place.y += base;
      if (style.outline > 0 && glyph.place.width > 0) {
        const Font::Glyph& around = font.Get(letter.character, style.pixels, style.outline);
        placed.outlinePlace = {around.place.x + pen, around.place.y + base, around.place.width,
                               around.place.height};
        placed.outlineUv = around.uv;
      }
      if (letter.isUnderlined) {
        const float thick = std::max(1.0f, static_cast<float>(style.pixels) / 14);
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
  const auto isShown = [&](const auto& part) { return count < 0 || part.index < count; };
  if (style.outline > 0) {
    for (const Letter& letter : letters) {
      Color shade = outline;
      shade.a *= letter.tint.a * color.a;
      if (isShown(letter)) put(letter.outlinePlace, letter.outlineUv, shade);
    }
  }
  for (const Letter& letter : letters) {
    Color shade = letter.isTinted ? letter.tint : color;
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
    const Rect wide{place.x - slack, place.y - slack, place.width + 2 * slack, place.height + 2 * slack};
    if (wide.Contains(point)) return links[static_cast<size_t>(letter.link)];
  }
  return "";
}
