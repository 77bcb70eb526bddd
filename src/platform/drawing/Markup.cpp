/*
 * Turns marked text into a flat list of letters, each with its own copy of the style, and rewrites
 * numbers in that list. Opening marks change one running style, and a stack keeps the style from
 * before each of them, so that closing can restore it. The number methods run on letters that are
 * already read, so the signs they insert copy the style of a digit.
 */
#include "platform/drawing/Markup.h"

#include "platform/base/Text.h"

namespace {

struct Mark {
  enum class Kind { None, Color, Alpha, Bold, Underline, Link, CloseLast, Close } kind = Kind::None;
  Kind closes = Kind::None;
  Color color;
  std::string_view address;
  size_t length = 0;  // with the brackets
};

Mark::Kind KindOf(std::string_view name)
{
  if (name == "b") return Mark::Kind::Bold;
  if (name == "u") return Mark::Kind::Underline;
  if (name == "url") return Mark::Kind::Link;
  if (name == "c") return Mark::Kind::Color;
  return Mark::Kind::None;
}

// The length is set for each closed pair of brackets, even with unknown content, so callers must
// check the kind before they use it.
Mark ReadMark(std::string_view text)
{
  Mark mark;
  const size_t end = text.find(']');
  if (!text.starts_with('[') || end == text.npos) return mark;
  const std::string_view inside = text.substr(1, end - 1);
  mark.length = end + 1;
  if (inside == "-") {
    mark.kind = Mark::Kind::CloseLast;
  } else if (inside.starts_with('/')) {
    mark.closes = KindOf(inside.substr(1));
    if (mark.closes != Mark::Kind::None) mark.kind = Mark::Kind::Close;
  } else if (inside.starts_with("url=")) {
    mark.kind = Mark::Kind::Link;
    mark.address = inside.substr(4);
  } else if (inside == "b" || inside == "u") {
    mark.kind = KindOf(inside);
  } else if (inside.size() == 2) {
    bool isColor = false;
    // Two hex digits are put behind white, so "80" is parsed as "ffffff80", and only the alpha is
    // used later.
    mark.color = Color::FromHex("ffffff" + std::string(inside), &isColor);
    if (isColor) mark.kind = Mark::Kind::Alpha;
  } else {
    bool isColor = false;
    if (!inside.starts_with('#')) mark.color = Color::FromHex(inside, &isColor);
    if (isColor) mark.kind = Mark::Kind::Color;
  }
  return mark;
}

// A mark that isn't closed yet.
struct OpenMark {
  Mark::Kind kind;
  Markup::Letter before;
};

// Calls `use` with the first digit and the end of each number. It begins with the last number, so that `use`
// may change its length.
template <class Use>
void EachNumber(const std::vector<Markup::Letter>& letters, const Use& use)
{
  for (size_t end = letters.size(); end > 0; end--) {
    if (!letters[end - 1].isDigit()) continue;
    size_t start = end - 1;
    while (start > 0 && letters[start - 1].isDigit()) start--;
    use(start, end);
    // The loop takes one more off, so the next round ends where this number starts. Changes behind
    // that index can't shift what is still to be read.
    end = start + 1;
  }
}

}  // namespace

Markup Markup::Read(std::string_view text)
{
  Markup markup;
  markup.Set(text);
  return markup;
}

void Markup::Set(std::string_view text)
{
  letters.clear();
  links.clear();
  std::vector<OpenMark> open;
  Letter style{};
  const auto close = [&](size_t index) {
    // Only undo the changes of this mark. Marks that were opened later stay open.
    const OpenMark closed = open[index];
    switch (closed.kind) {
      case Mark::Kind::Color:
        style.tint = closed.before.tint;
        style.isTinted = closed.before.isTinted;
        break;
      case Mark::Kind::Alpha:
        style.tint.a = closed.before.tint.a;
        break;
      case Mark::Kind::Bold:
        style.isBold = closed.before.isBold;
        break;
      case Mark::Kind::Underline:
        style.isUnderlined = closed.before.isUnderlined;
        break;
      default:
        style.link = closed.before.link;
        break;
    }
    open.erase(open.begin() + static_cast<std::ptrdiff_t>(index));
  };

  for (size_t at = 0; at < text.size();) {
    const Mark mark = text[at] == '[' ? ReadMark(text.substr(at)) : Mark();
    if (mark.kind == Mark::Kind::None) {
      // For brackets that aren't a mark, only the "[" is stored here, and the text after it is
      // read as usual.
      style.character = Text::Next(text, at);
      letters.push_back(style);
      continue;
    }
    at += mark.length;
    if (mark.kind == Mark::Kind::CloseLast) {
      if (!open.empty()) close(open.size() - 1);
      continue;
    }
    if (mark.kind == Mark::Kind::Close) {
      // The innermost open mark of this kind is closed, so after "[b][u]x[/b]" the text is still
      // underlined. Without a match the mark is dropped and not shown.
      for (size_t i = open.size(); i-- > 0;) {
        if (open[i].kind != mark.closes) continue;
        close(i);
        break;
      }
      continue;
    }
    open.push_back({mark.kind, style});
    switch (mark.kind) {
      case Mark::Kind::Color:
        // A colour's alpha multiplies the current one, so half within half gives a quarter, while
        // an alpha mark replaces it.
        style.tint = {mark.color.r, mark.color.g, mark.color.b, style.tint.a * mark.color.a};
        style.isTinted = true;
        break;
      case Mark::Kind::Alpha:
        style.tint.a = mark.color.a;
        break;
      case Mark::Kind::Bold:
        style.isBold = true;
        break;
      case Mark::Kind::Underline:
        style.isUnderlined = true;
        break;
      default:
        // Taken before the address is added, so it is the index of that address. A plain "[url]"
        // adds an empty one.
        style.link = static_cast<int>(links.size());
        links.emplace_back(mark.address);
        break;
    }
  }
}

Markup Markup::Plain(std::string_view text)
{
  Markup markup;
  for (size_t at = 0; at < text.size();) markup.letters.push_back({Text::Next(text, at), {}});
  return markup;
}

void Markup::WriteTimes()
{
  if (letters.size() < 2 || (letters[0].character != 'x' && letters[0].character != 'X')) return;
  const size_t number = letters[1].character == ' ' ? 2 : 1;
  if (number >= letters.size() || !letters[number].isDigit()) return;
  letters[0].character = U'×';
  if (number == 2) letters.erase(letters.begin() + 1);
}

void Markup::GroupDigits()
{
  EachNumber(letters, [this](size_t start, size_t end) {
    // From the back, 1250000 gets commas at index 4 and then at 1, so digits still to be passed
    // don't move. With three or fewer digits left it stops, so no number begins with a comma.
    for (size_t at = end; at > start + 3;) {
      at -= 3;
      Letter comma = letters[at];
      comma.character = ',';
      letters.insert(letters.begin() + static_cast<std::ptrdiff_t>(at), comma);
    }
  });
}

void Markup::ShortenNumbers()
{
  EachNumber(letters, [this](size_t start, size_t end) {
    const size_t length = end - start;
    if (length < 5) return;
    const bool isMillions = length > 6;
    const size_t point = end - (isMillions ? 6 : 3);
    // For 12580 the point is at 2 and the cut at 3, which leaves "12.5K". For 10000 the cut moves
    // back to the point, which gives "10K".
    size_t last = point + (isMillions ? 2 : 1);
    while (last > point && letters[last - 1].character == '0') last--;
    Letter sign = letters[start];
    sign.character = isMillions ? 'M' : 'K';
    const auto place = [this](size_t at) { return letters.begin() + static_cast<std::ptrdiff_t>(at); };
    // The letter goes in before the point, as inserting at the earlier index first would shift the
    // cut.
    letters.insert(letters.erase(place(last), place(end)), sign);
    sign.character = '.';
    if (last > point) letters.insert(place(point), sign);
  });
}

bool Markup::Skip(std::string_view text, int& offset)
{
  if (offset < 0 || static_cast<size_t>(offset) >= text.size()) return false;
  const Mark mark = ReadMark(text.substr(static_cast<size_t>(offset)));
  if (mark.kind == Mark::Kind::None) return false;
  offset += static_cast<int>(mark.length);
  return true;
}
