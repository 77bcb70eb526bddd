#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/drawing/Markup.h"
#include "platform/drawing/Quads.h"

// A text set in lines, ready to be drawn. All measures are pixels of the screen; the text's upper left corner
// is at (0, 0), y up, so that lines go into the negative. Labels and texts on the map both use it.
struct TextLayout {
  struct Style {
    std::string font = "600";
    int pixels = 24;
    int outline = 0;      // pixels on each side
    float spacing = 0;    // between letters
    float wrapWidth = 0;  // 0: only "\n" breaks a line
    float alignment = 0;  // 0 left, 0.5 centre, 1 right; within the widest line or the wrap width
    friend bool operator==(const Style&, const Style&) = default;
  };
  struct Letter {
    Rect place, uv;
    Rect outlinePlace, outlineUv;
    Color tint;
    bool isTinted;
    int link;
    int index;  // of its character, marks not counted
  };

  struct Underline {
    Rect place;
    int index;  // of its character too
  };

  Style style;
  std::vector<Letter> letters;
  std::vector<Underline> underlines;
  std::vector<std::string> links;
  Vec2 size;
  int lineCount = 0;
  int pageVersion = 0;  // of the font page that its places are true for

  // Sets another text, in the memory of the last one: lists that scroll change their texts all the time.
  void Set(const Markup& markup, const Style& newStyle);
  // The first `count` letters (all when negative), moved and scaled; outlines first, so that no letter is cut
  // by the next one's outline.
  void Fill(Quads& quads, Vec2 upperLeft, float scale, Color color, Color outline, int count = -1) const;
  std::string UrlAt(Vec2 point) const;  // "" beside a link
};
