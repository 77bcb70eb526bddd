#pragma once

#include <string_view>
#include <vector>

#include "platform/drawing/Markup.h"

// Decides where the lines of a text end.
struct LineBreaks {
  struct Line {
    size_t begin, end;  // the first letter, and the one after the last
    float width;
  };

  // `advances` has the width of each letter. If `wrapWidth` is 0, only "\n" starts a new line.
  static void Find(const std::vector<Markup::Letter>& letters, const std::vector<float>& advances,
                   float wrapWidth, std::vector<Line>& lines);

  // Chinese has no blanks between its words. So tell the words of a language here, with blanks between them.
  // Then lines only end within a word if they need more room.
  static void SetWords(std::string_view words);
};
