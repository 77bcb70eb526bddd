#include "platform/drawing/LineBreaks.h"

#include <algorithm>
#include <limits>
#include <set>
#include <string>

#include "platform/base/Text.h"

namespace {

using Letters = std::vector<Markup::Letter>;
using Line = LineBreaks::Line;

// Whether the script allows a line break between any two letters.
bool BreaksAnywhere(char32_t character)
{
  return (character >= 0x2e80 && character <= 0x9fff) || (character >= 0xac00 && character <= 0xd7a3) ||
         (character >= 0xf900 && character <= 0xfaff) || (character >= 0xff00 && character <= 0xff60);
}

bool IsOneOf(std::u32string_view characters, char32_t character)
{
  return characters.find(character) != characters.npos;
}

// No line begins with these.
bool IsClosing(char32_t character)
{
  return IsOneOf(U"，。！？；：、）》」』】〉”’…—～·％,.!?;:)%", character);
}

// No line ends with these.
bool IsOpening(char32_t character)
{
  return IsOneOf(U"（《「『【〈“‘(", character);
}

// Also where a word is broken, punctuation stays with the letter that it belongs to.
bool MayBreakWord(const Letters& letters, size_t i)
{
  return !IsClosing(letters[i].character) && !IsOpening(letters[i - 1].character);
}

// Whether a new line may begin with letter `i`. Latin words and numbers stay whole, and a number stays with
// the Chinese word that it counts: "10 级".
bool MayBreakBefore(const Letters& letters, size_t i)
{
  const char32_t previous = letters[i - 1].character, next = letters[i].character;
  if (next == ' ' || !MayBreakWord(letters, i)) return false;
  if (BreaksAnywhere(next)) {
    const bool isAfterBlank = previous == ' ' && i > 1;
    return !letters[isAfterBlank ? i - 2 : i - 1].isDigit();
  }
  return previous == ' ' || BreaksAnywhere(previous);
}

// The Chinese words of the game's texts.
struct Words {
  std::set<std::u32string, std::less<>> all;
  size_t longest = 0;
};
Words& KnownWords()
{
  static Words words;
  return words;
}

// Where the letters of a paragraph stand in their words.
enum class Place : char { Alone, First, Inside };

void FindWords(const Letters& letters, size_t begin, size_t end, std::vector<Place>& places)
{
  const Words& words = KnownWords();
  static std::u32string text;
  text.clear();
  for (size_t i = begin; i < end; i++) text += letters[i].character;
  places.assign(text.size(), Place::Alone);
  for (size_t i = 0; i < text.size();) {
    size_t length = std::min(words.longest, text.size() - i);
    while (length > 1 && !words.all.contains(std::u32string_view(text).substr(i, length))) length--;
    for (size_t j = 0; j < length && length > 1; j++) places[i + j] = j == 0 ? Place::First : Place::Inside;
    i += std::max<size_t>(length, 1);
  }
}

// Finds the best lines for a Chinese paragraph, without making more of them than needed. They end after
// punctuation if possible, and else between words. The lines of a short text get similar widths.
class ChineseParagraph {
 public:
  ChineseParagraph(const Letters& letters, const std::vector<float>& advances, float wrapWidth)
      : letters_(letters), advances_(advances), wrapWidth_(wrapWidth)
  {
  }

  // Replaces the lines from `first` on, which are the paragraph.
  void Arrange(std::vector<Line>& lines, size_t first)
  {
    constexpr size_t fewLines = 3;
    begin_ = lines[first].begin;
    end_ = lines.back().end;
    isShort_ = lines.size() - first <= fewLines;
    FindWords(letters_, begin_, end_, places_);
    steps_.assign(end_ - begin_ + 1, {});
    steps_[0].cost = 0;
    for (size_t i = begin_ + 1; i <= end_; i++) {
      if (i == end_ || MayBreakBefore(letters_, i)) FindLineBefore(i);
    }
    if (steps_.back().cost == unreachable) return;  // a Latin word is too long for a line
    lines.resize(first);
    for (size_t end = end_; end > begin_; end = lines.back().begin) {
      const size_t begin = steps_[end - begin_].lineBegin;
      float width = 0;
      for (size_t i = begin; i < end; i++) width += advances_[i];
      lines.push_back({begin, end, width});
    }
    std::reverse(lines.begin() + static_cast<std::ptrdiff_t>(first), lines.end());
  }

 private:
  static constexpr float unreachable = std::numeric_limits<float>::max();

  // The best lines up to a letter: how bad they are, and where the last of them begins.
  struct Step {
    float cost = unreachable;
    size_t lineBegin = 0;
  };

  void FindLineBefore(size_t end)
  {
    constexpr float newLine = 1000;  // more than all other costs, so that no line is added
    const float breakCost = end == end_ ? 0 : CostOfBreak(end);
    Step& best = steps_[end - begin_];
    float width = 0;
    for (size_t i = end; i-- > begin_;) {
      if (width == 0 && letters_[i].character == ' ') continue;
      width += advances_[i];
      if (width > wrapWidth_ + 0.5f) break;
      const Step& before = steps_[i - begin_];
      if (before.cost == unreachable) continue;
      const float cost = before.cost + newLine + breakCost + CostOfLine(i, end, width);
      if (cost < best.cost) best = {cost, i};
    }
  }

  float CostOfLine(size_t begin, size_t end, float width) const
  {
    constexpr size_t tooFew = 3;  // letters in the last line, with punctuation
    const float room = 1 - width / wrapWidth_;
    float cost = end < end_ || isShort_ ? 4 * room * room : 0;
    if (end == end_ && end - begin <= tooFew) cost += 10;
    return cost;
  }

  float CostOfBreak(size_t i) const
  {
    const char32_t previous = letters_[i - 1].character, next = letters_[i].character;
    if (IsOneOf(U"。！？…", previous)) return 0;
    if (IsClosing(previous)) return 0.25f;
    const Place place = places_[i - begin_];
    if (place == Place::Inside) return 6;
    // Particles belong to the word before them, and numbers to the word after them.
    const bool isParticle = IsOneOf(U"的了着过吗吧呢啊啦呀们得地里", next) && place == Place::Alone;
    const bool isNumber = IsOneOf(U"一两二三四五六七八九十几每这那很不最第", previous) &&
                          places_[i - 1 - begin_] == Place::Alone;
    return isParticle || isNumber ? 3 : 1;
  }

  const Letters& letters_;
  const std::vector<float>& advances_;
  const float wrapWidth_;
  size_t begin_ = 0, end_ = 0;
  bool isShort_ = false;
  std::vector<Place> places_;
  std::vector<Step> steps_;  // for each letter of the paragraph, and for its end
};

}  // namespace

void LineBreaks::SetWords(std::string_view words)
{
  Words& known = KnownWords();
  known = {};
  for (const std::string& word : Text::Split(words, " ")) {
    const std::u32string characters = Text::Characters(word);
    known.longest = std::max(known.longest, characters.size());
    known.all.insert(characters);
  }
}

void LineBreaks::Find(const Letters& letters, const std::vector<float>& advances, float wrapWidth,
                      std::vector<Line>& lines)
{
  lines.clear();
  size_t begin = 0, lastBreak = 0, paragraph = 0;
  float width = 0, widthAtBreak = 0;
  const auto endParagraph = [&](size_t end) {
    lines.push_back({begin, end, width});
    const auto isChinese = [&](const Markup::Letter& letter) { return BreaksAnywhere(letter.character); };
    const auto first = letters.begin() + static_cast<std::ptrdiff_t>(lines[paragraph].begin);
    if (lines.size() - paragraph > 1 &&
        std::any_of(first, letters.begin() + static_cast<std::ptrdiff_t>(end), isChinese))
      ChineseParagraph(letters, advances, wrapWidth).Arrange(lines, paragraph);
    paragraph = lines.size();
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
