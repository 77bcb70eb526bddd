#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Vector.h"

// Marks in texts: "[rrggbb]" and "[rrggbbaa]" are colours, "[aa]" an alpha, "[b]" bold, "[u]" underlined and
// "[url=address]" a link. "[-]" closes the last one, and "[/b]" and so on close one of that kind. Other text
// in brackets is shown.
struct Markup {
  struct Letter {
    char32_t character;
    Color tint;  // only the alpha is used if `isTinted` is false
    bool isTinted = false;
    bool isBold = false;
    bool isUnderlined = false;
    int link = -1;  // its place in `links`

    bool isDigit() const { return character >= '0' && character <= '9'; }
  };

  std::vector<Letter> letters;
  std::vector<std::string> links;

  static Markup Read(std::string_view text);
  void Set(std::string_view text);  // reads another text and uses the old memory again
  static Markup Plain(std::string_view text);
  void WriteTimes();      // changes "x5", "X5" and "x 5" into "×5"
  void GroupDigits();     // changes "12500/4500" into "12,500/4,500"
  void ShortenNumbers();  // changes "12580" into "12.5K" and "1250000" into "1.25M"; never rounds up
  // If there is a mark at `offset` (in bytes), moves behind it. Otherwise returns false.
  static bool Skip(std::string_view text, int& offset);
};
