#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/drawing/Markup.h"
#include "platform/drawing/Quads.h"

// A text that is divided into lines and can be drawn. All sizes are pixels of the screen. The upper left
// corner is at (0, 0) and y goes upwards, so the lines have negative values. Labels and texts on the map use
// it.
struct TextLayout {
  struct Style {
    std::string font = "600";
    int pixels = 24;
    int outline = 0;      // thickness in pixels
    float spacing = 0;    // additional space between letters
    float wrapWidth = 0;  // 0: only "\n" starts a new line
    float alignment = 0;  // 0: left, 0.5: centre, 1: right; in the widest line or `wrapWidth`
    // Of underlines and of the text cursor.
    float lineWidth() const;
    friend bool operator==(const Style&, const Style&) = default;
  };
  struct Letter {
    Rect place, uv;
    Rect outlinePlace, outlineUv;
    Color tint;
    bool isTinted;
    int link;
    int index;  // number of its character, without marks
    Rect cell;  // its part of the line
  };

  struct Underline {
    Rect place;
    int index;  // number of its character
  };

  Style style;
  std::vector<Letter> letters;
  std::vector<Underline> underlines;
  std::vector<std::string> links;
  Vec2 size;
  int lineCount = 0;
  int pageVersion = 0;  // version of the font page for which the places are valid

  // Sets another text and uses the old memory again, as scrolling lists change their texts often.
  void Set(const Markup& markup, const Style& newStyle);
  // Adds the first `count` letters, or all if it is negative. The outlines are added first, so that none
  // covers the letter before.
  void Fill(Quads& quads, Vec2 upperLeft, float scale, Color color, Color outline, int count = -1) const;
  std::string UrlAt(Vec2 point) const;  // "" when there is no link
  Rect CaretBefore(int index) const;    // the text cursor before this character
};
